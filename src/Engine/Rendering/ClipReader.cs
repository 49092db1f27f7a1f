using System.Numerics;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;
using Windage.Engine.Animation;

namespace Windage.Engine.Rendering;

/// <summary>Brings the clips of a model file to a steady rate, so that playing them is a blend of two neighbouring frames.</summary>
internal sealed class ClipReader(JsonNode? notes, Skeleton skeleton, List<Node> joints, float scale)
{
    private const float Rate = 30;

    public ModelClip[] Read(IReadOnlyList<SharpGLTF.Schema2.Animation> animations) => [.. animations.Select(Read)];

    private ModelClip Read(SharpGLTF.Schema2.Animation animation)
    {
        // SharpGLTF works the duration out anew at each read.
        float length = Math.Max(animation.Duration, 1 / Rate);
        int frames = Math.Max(2, (int)MathF.Round(length * Rate) + 1), bones = joints.Count;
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
            Node? above = skeleton.Bones[bone].Parent < 0 ? joints[bone].VisualParent : null;
            Matrix4x4 frame = above?.WorldMatrix ?? Matrix4x4.Identity;
            Matrix4x4.Decompose(frame, out Vector3 frameScale, out Quaternion frameTurn, out _);
            switch (channel.TargetNodePath)
            {
                case PropertyPath.translation:
                    Sample(channel.GetTranslationSampler(), positions, Vector3.Lerp, p => ModelReader.Mirror(Vector3.Transform(p, frame)) * scale);
                    break;
                case PropertyPath.rotation:
                    Sample(channel.GetRotationSampler(), rotations, Quaternion.Slerp, q => ModelReader.Turn(Quaternion.Normalize(frameTurn * q)));
                    break;
                case PropertyPath.scale:
                    scaled = true;
                    Sample(channel.GetScaleSampler(), scales, Vector3.Lerp, s => s * frameScale);
                    break;
            }

            void Sample<T>(IAnimationSampler<T> sampler, T[] into, Func<T, T, float, T> blend, Func<T, T> convert)
            {
                if (sampler.InterpolationMode == AnimationInterpolationMode.CUBICSPLINE)
                    throw new InvalidDataException($"clip '{animation.Name}' has curved keys; export it with sampled ones");
                bool steps = sampler.InterpolationMode == AnimationInterpolationMode.STEP;
                (float Time, T Value)[] keys = [.. sampler.GetLinearKeys()];
                for (int f = 0, k = 0; f < frames; f++)
                {
                    float time = length * f / (frames - 1);
                    while (k + 1 < keys.Length && keys[k + 1].Time <= time + 1e-4f)
                        k++;
                    T value = keys[k].Value;
                    if (!steps && k + 1 < keys.Length && time > keys[k].Time + 1e-4f)
                        value = blend(value, keys[k + 1].Value, (time - keys[k].Time) / (keys[k + 1].Time - keys[k].Time));
                    into[f * bones + bone] = convert(value);
                }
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
}
