using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.Json;
using Windage.Engine.Animation;

namespace Windage.Engine.Rendering;

/// <summary>Brings the clips of a model file to a steady rate, so that playing them is a blend of two neighbouring frames.</summary>
internal sealed class ClipReader(GlbFile file, JsonElement notes, Skeleton skeleton, List<GlbNode> joints, float scale)
{
    /// <summary>Seconds. What claims more is damaged.</summary>
    private const float LongestClip = 120;

    /// <summary>A gallop has no more than a few frames a step at the lower rate.</summary>
    private static float RateOf(float length) => length < 1 ? 60 : 30;

    public ModelClip[] Read() => [.. GlbFile.List(file.Root, "animations").Select(Read)];

    private ModelClip Read(JsonElement animation)
    {
        string name = animation.TryGetProperty("name", out JsonElement known) ? known.GetString()! : "";
        JsonElement samplers = animation.GetProperty("samplers");
        Dictionary<int, float[]> times = [];
        float length = 1 / 30f;
        foreach (JsonElement sampler in samplers.EnumerateArray())
        {
            int input = sampler.GetProperty("input").GetInt32();
            if (!times.ContainsKey(input))
                length = Math.Max(length, (times[input] = file.Numbers(input))[^1]);
        }
        if (length is not < LongestClip)
            throw new InvalidDataException($"clip '{name}' lasts {length} seconds");
        Frames frames = new(skeleton, Math.Max(2, (int)MathF.Round(length * RateOf(length)) + 1), length);
        foreach (JsonElement channel in animation.GetProperty("channels").EnumerateArray())
        {
            JsonElement target = channel.GetProperty("target"), sampler = samplers[channel.GetProperty("sampler").GetInt32()];
            int bone = target.TryGetProperty("node", out JsonElement node) ? joints.IndexOf(file.Nodes[node.GetInt32()]) : -1;
            string path = target.GetProperty("path").GetString()!;
            if (bone < 0 || path == "weights")
                continue;
            string way = sampler.TryGetProperty("interpolation", out JsonElement mode) ? mode.GetString()! : "LINEAR";
            if (way == "CUBICSPLINE")
                throw new InvalidDataException($"clip '{name}' has curved keys; export it with sampled ones");
            Matrix4x4 above = skeleton.Bones[bone].Parent < 0 ? joints[bone].Parent?.World ?? Matrix4x4.Identity : Matrix4x4.Identity;
            frames.Fill(bone, path, times[sampler.GetProperty("input").GetInt32()],
                file.Numbers(sampler.GetProperty("output").GetInt32()), way == "STEP", above, scale);
        }
        frames.TakeShortWays();

        JsonElement note = notes.ValueKind == JsonValueKind.Object && notes.TryGetProperty(name, out JsonElement found) ? found : default;
        bool noted = note.ValueKind == JsonValueKind.Object;
        return new ModelClip
        {
            Name = name, Length = length, FrameCount = frames.Count,
            Positions = frames.Positions, Rotations = frames.Rotations, Scales = frames.Scaled ? frames.Scales : [],
            Loops = noted && note.TryGetProperty("loop", out JsonElement loop) && loop.GetBoolean(),
            GroundSpeed = noted && note.TryGetProperty("speed", out JsonElement speed) ? speed.GetSingle() * scale : 0,
            Events = [.. GlbFile.List(note, "events").Select(ReadEvent)],
        };
    }

    /// <summary>[time, method] or [time, method, argument].</summary>
    private static ClipEvent ReadEvent(JsonElement note) =>
        new(note[0].GetSingle(), note[1].GetString()!, note.GetArrayLength() > 2 ? ClipEvent.ParseArgument(note[2].ToString()) : null);

    /// <summary>All bones in all frames, at rest until channels move them.</summary>
    private sealed class Frames
    {
        private readonly float length;
        private readonly int bones;

        public readonly int Count;
        public readonly Vector3[] Positions, Scales;
        public readonly Quaternion[] Rotations;
        public bool Scaled;

        public Frames(Skeleton skeleton, int count, float length)
        {
            (Count, bones, this.length) = (count, skeleton.Bones.Length, length);
            (Positions, Scales, Rotations) = (new Vector3[count * bones], new Vector3[count * bones], new Quaternion[count * bones]);
            for (int f = 0, at = 0; f < count; f++)
                foreach (Bone bone in skeleton.Bones)
                    (Positions[at], Rotations[at], Scales[at++]) = (bone.Position, bone.Rotation, bone.Scale);
        }

        // Compiled well at once: the first creatures load while a player waits.
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public void Fill(int bone, string path, float[] times, float[] values, bool steps, in Matrix4x4 above, float scale)
        {
            const float close = 1e-4f;
            Matrix4x4.Decompose(above, out Vector3 aboveScale, out Quaternion aboveTurn, out _);
            int parts = path == "rotation" ? 4 : 3;
            Scaled |= path == "scale";
            for (int f = 0, key = 0, at = bone; f < Count; f++, at += bones)
            {
                float time = length * f / (Count - 1);
                while (key + 1 < times.Length && times[key + 1] <= time + close)
                    key++;
                int next = Math.Min(key + 1, times.Length - 1);
                float between = steps || next == key || time <= times[key] + close ? 0 : (time - times[key]) / (times[next] - times[key]);
                ReadOnlySpan<float> a = values.AsSpan(key * parts, parts), b = values.AsSpan(next * parts, parts);
                if (parts == 4)
                {
                    Quaternion turn = Quaternion.Slerp(new Quaternion(a[0], a[1], a[2], a[3]), new Quaternion(b[0], b[1], b[2], b[3]), between);
                    Rotations[at] = ModelReader.Turn(Quaternion.Normalize(aboveTurn * turn));
                    continue;
                }
                Vector3 value = Vector3.Lerp(new Vector3(a), new Vector3(b), between);
                if (path == "translation")
                    Positions[at] = ModelReader.Mirror(Vector3.Transform(value, above)) * scale;
                else if (path == "scale")
                    Scales[at] = value * aboveScale;
            }
        }

        /// <summary>Neighbouring frames must lie on the same side, so that a plain blend of them does not go the long way round.</summary>
        public void TakeShortWays()
        {
            for (int at = bones; at < Rotations.Length; at++)
                if (Quaternion.Dot(Rotations[at - bones], Rotations[at]) < 0)
                    Rotations[at] = -Rotations[at];
        }
    }
}
