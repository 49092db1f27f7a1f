using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;
using Windage.Engine.Animation;

namespace Windage.Engine.Rendering;

/// <summary>Brings the clips of a model file to a steady rate, so that playing them is a blend of two neighbouring frames.</summary>
internal sealed class ClipReader(JsonNode? notes, Skeleton skeleton, List<Node> joints, float scale)
{
    /// <summary>A gallop has no more than a few frames a step at the lower rate.</summary>
    private static float RateOf(float length) => length < 1 ? 60 : 30;

    public ModelClip[] Read(IReadOnlyList<SharpGLTF.Schema2.Animation> animations) => [.. animations.Select(Read)];

    // Compiled well at once: the first creatures load while a player waits.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private ModelClip Read(SharpGLTF.Schema2.Animation animation)
    {
        // SharpGLTF works the duration out anew at each read.
        float length = Math.Max(animation.Duration, 1 / 30f);
        int frames = Math.Max(2, (int)MathF.Round(length * RateOf(length)) + 1), bones = joints.Count;
        Vector3[] positions = new Vector3[frames * bones], scales = new Vector3[frames * bones];
        Quaternion[] rotations = new Quaternion[frames * bones];
        for (int f = 0, at = 0; f < frames; f++)
            foreach (Bone bone in skeleton.Bones)
                (positions[at], rotations[at], scales[at++]) = (bone.Position, bone.Rotation, bone.Scale);

        bool scaled = false;
        foreach (AnimationChannel channel in animation.Channels)
        {
            int bone = joints.IndexOf(channel.TargetNode);
            if (bone < 0)
                continue;
            Matrix4x4 frame = skeleton.Bones[bone].Parent < 0 ? joints[bone].VisualParent?.WorldMatrix ?? Matrix4x4.Identity : Matrix4x4.Identity;
            Matrix4x4.Decompose(frame, out Vector3 frameScale, out Quaternion frameTurn, out _);
            switch (channel.TargetNodePath)
            {
                case PropertyPath.translation:
                    Keys<Vector3> places = new(channel.GetTranslationSampler(), length, frames);
                    for (int f = 0; f < frames; f++)
                    {
                        float between = places.Seek(f, out Vector3 a, out Vector3 b);
                        positions[f * bones + bone] = ModelReader.Mirror(Vector3.Transform(Vector3.Lerp(a, b, between), frame)) * scale;
                    }
                    break;
                case PropertyPath.rotation:
                    Keys<Quaternion> turns = new(channel.GetRotationSampler(), length, frames);
                    for (int f = 0; f < frames; f++)
                    {
                        float between = turns.Seek(f, out Quaternion a, out Quaternion b);
                        rotations[f * bones + bone] = ModelReader.Turn(Quaternion.Normalize(frameTurn * Quaternion.Slerp(a, b, between)));
                    }
                    break;
                case PropertyPath.scale:
                    scaled = true;
                    Keys<Vector3> sizes = new(channel.GetScaleSampler(), length, frames);
                    for (int f = 0; f < frames; f++)
                    {
                        float between = sizes.Seek(f, out Vector3 a, out Vector3 b);
                        scales[f * bones + bone] = Vector3.Lerp(a, b, between) * frameScale;
                    }
                    break;
            }
        }

        // Neighbouring frames must lie on the same side, so that a plain blend takes the short way.
        for (int at = bones; at < rotations.Length; at++)
            if (Quaternion.Dot(rotations[at - bones], rotations[at]) < 0)
                rotations[at] = -rotations[at];

        JsonNode? note = notes?[animation.Name];
        return new ModelClip
        {
            Name = animation.Name, Length = length, FrameCount = frames,
            Positions = positions, Rotations = rotations, Scales = scaled ? scales : [],
            Loops = (bool?)note?["loop"] ?? false,
            GroundSpeed = ((float?)note?["speed"] ?? 0) * scale,
            Events = note?["events"] is JsonArray events ? [.. events.Select(ReadEvent)] : [],
        };
    }

    /// <summary>[time, method] or [time, method, argument].</summary>
    private static ClipEvent ReadEvent(JsonNode? note)
    {
        object? argument = null;
        if (note!.AsArray().Count > 2 && note[2] is JsonValue value)
            argument = value.TryGetValue(out int i) ? i : value.TryGetValue(out float f) ? f : value.ToString();
        return new ClipEvent((float)note[0]!, (string?)note[1] ?? "", argument);
    }

    /// <summary>One channel's keys, read frame by frame.</summary>
    private struct Keys<T>(IAnimationSampler<T> sampler, float length, int frames)
    {
        private readonly (float Time, T Value)[] keys = sampler.InterpolationMode == AnimationInterpolationMode.CUBICSPLINE
            ? throw new InvalidDataException("a clip has curved keys; export it with sampled ones")
            : [.. sampler.GetLinearKeys()];
        private readonly bool steps = sampler.InterpolationMode == AnimationInterpolationMode.STEP;
        private int at;

        /// <summary>The keys around a frame and how far it lies between them.</summary>
        public float Seek(int frame, out T before, out T after)
        {
            const float close = 1e-4f;
            float time = length * frame / (frames - 1);
            while (at + 1 < keys.Length && keys[at + 1].Time <= time + close)
                at++;
            before = keys[at].Value;
            after = at + 1 < keys.Length ? keys[at + 1].Value : before;
            return steps || at + 1 >= keys.Length || time <= keys[at].Time + close ? 0 : (time - keys[at].Time) / (keys[at + 1].Time - keys[at].Time);
        }
    }
}
