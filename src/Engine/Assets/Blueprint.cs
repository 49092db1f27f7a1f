using System.Numerics;
using System.Reflection;
using Windage.Engine.Scene;
using Windage.Engine.Ui;

namespace Windage.Engine.Assets;

/// <summary>A template element worked out once: which components it has and which values go where. Building from it is cheap.</summary>
internal sealed class Blueprint
{
    private readonly TemplateNode node;
    private readonly List<Part> parts = [];
    private readonly List<Blueprint> children = [];
    private readonly string name, tag = "";
    private readonly int layer = -1;
    private readonly bool active = true;
    private readonly Vector3 position, euler, scale = Vector3.One;

    private sealed class Part(Type type)
    {
        public readonly Type Type = type;
        public readonly List<(Member Member, object? Value)> Values = [];
        public readonly List<(Member Member, string Path)> References = [];
        public readonly List<TemplateNode> Elements = [];
    }

    /// <summary>None for an element that only feeds its parent's components.</summary>
    public static Blueprint? Of(TemplateNode node, bool parentHasRect) =>
        node.Tag == "add" || ComponentNames.ByElement(node.Tag) is not null ? null : new Blueprint(node, parentHasRect);

    private Blueprint(TemplateNode node, bool parentHasRect)
    {
        this.node = node;
        name = node.Name;

        if (parentHasRect && node.Tag != "obj" && node["pos"] is null)
            Require(typeof(UiRect));
        if (ComponentNames.ByTag(node.Tag) is { } own)
            Require(own);
        else if (node.Tag is not ("node" or "obj" or "scene" or "panel"))
            throw node.Mistake($"<{node.Tag}> is unknown");
        if (node.Tag == "panel")
            Require(typeof(UiRect));
        foreach (string word in (node["class"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Require(ComponentNames.ByClass(word) ?? throw node.Mistake($"no component class '{word}'"));
        foreach (TemplateNode child in node.Children)
            if (ComponentNames.ByElement(child.Tag) is { } reader)
                Require(reader).Elements.Add(child);

        foreach (TemplateAttribute attribute in node.Attributes)
        {
            string value = attribute.Value;
            switch (attribute.Name)
            {
                case "n" or "class": break;
                case "tag": tag = value; break;
                case "layer": layer = Layers.Number(value) is >= 0 and var number ? number : int.TryParse(value, out int plain) ? plain : throw node.Mistake($"no layer '{value}'"); break;
                case "on": active = value != "0"; break;
                case "hide": active = value == "0"; break;
                case "pos": position = Read<Vector3>("pos", value); break;
                case "rot": euler = float.TryParse(value, System.Globalization.CultureInfo.InvariantCulture, out float roll) ? new Vector3(0, 0, roll) : Read<Vector3>("rot", value); break;
                case "scale": scale = Read<Vector3>("scale", value.Count(c => c == ',') == 1 ? value + ",1" : value); break;
                default: Assign(attribute.Name, value); break;
            }
        }
        if (node.Text.Length > 0)
            Assign("text", node.Text);

        foreach (TemplateNode child in node.Children)
            if (child.Tag == "add")
                AddComponent(child);
        bool hasRect = parts.Exists(p => p.Type == typeof(UiRect));
        foreach (TemplateNode child in node.Children)
            if (Of(child, hasRect) is { } made)
                children.Add(made);
    }

    private T Read<T>(string attribute, string value) =>
        Values.TryParse(typeof(T), value, out object? parsed, out string expected) ? (T)parsed! : throw node.Mistake($"{attribute}=\"{value}\": expected {expected}");

    private Part Require(Type type)
    {
        if (parts.Find(p => p.Type == type) is { } known)
            return known;
        foreach (RequiresAttribute needed in type.GetCustomAttributes<RequiresAttribute>(true))
            if (!parts.Exists(p => p.Type.IsAssignableTo(needed.Component)))
                Require(needed.Component);
        Part part = new(type);
        parts.Add(part);
        return part;
    }

    private void AddComponent(TemplateNode add)
    {
        Type type = ComponentNames.ByClass(add["class"] ?? "") ?? throw add.Mistake($"no component class '{add["class"]}'");
        Part part = new(type);
        foreach (RequiresAttribute needed in type.GetCustomAttributes<RequiresAttribute>(true))
            if (!parts.Exists(p => p.Type.IsAssignableTo(needed.Component)))
                Require(needed.Component);
        parts.Add(part);
        foreach (TemplateAttribute attribute in add.Attributes)
            if (attribute.Name != "class")
                Set(part, Members.Of(type).Find(attribute.Name) ?? throw add.Mistake($"{type.Name} has no '{attribute.Name}'"), attribute.Value, add);
        part.Elements.AddRange(add.Children);
    }

    private void Assign(string attribute, string value)
    {
        int dot = attribute.IndexOf('.');
        foreach (Part part in parts)
        {
            if (dot > 0 && part.Type.Name != attribute[..dot])
                continue;
            if (Members.Of(part.Type).Find(attribute[(dot + 1)..]) is { } member)
            {
                Set(part, member, value, node);
                return;
            }
        }
        if (ComponentNames.ByAttribute(attribute) is { } brought)
            Set(Require(brought), Members.Of(brought).Find(attribute)!, value, node);
        else
            throw node.Mistake($"<{node.Tag}{(name.Length > 0 ? $" n=\"{name}\"" : "")}> has no '{attribute}'");
    }

    private static void Set(Part part, Member member, string value, TemplateNode at)
    {
        if (Values.IsReference(member.Type))
            part.References.Add((member, value));
        else if (Values.TryParse(member.Type, value, out object? parsed, out string expected))
            part.Values.Add((member, parsed));
        else
            throw at.Mistake($"{member.Name}=\"{value}\": expected {expected}");
    }

    /// <summary>Builds the tree asleep; the caller places and wakes it.</summary>
    public SceneObject Build(World world, SceneObject? parent)
    {
        List<(Component, Part)> linking = [];
        SceneObject root = BuildTree(world, parent ? parent.Layer : 0, linking);
        foreach (var (component, part) in linking)
            Link(component, part, root);
        return root;
    }

    private SceneObject BuildTree(World world, int parentLayer, List<(Component, Part)> linking)
    {
        SceneObject made = new(world, name) { Tag = tag, Layer = layer >= 0 ? layer : parentLayer, Source = $"{node.File}({node.Line})" };
        made.Sleep();
        made.Active = active;
        made.SetLocalPose(position, Angles.FromEuler(euler));
        made.LocalScale = scale;
        foreach (Part part in parts)
        {
            Component component = made.Add((Component)Activator.CreateInstance(part.Type)!);
            foreach (var (member, value) in part.Values)
                member.Set(component, value is System.Collections.IList and not Array ? Activator.CreateInstance(value.GetType(), value) : value);
            foreach (TemplateNode element in part.Elements)
                ((IReadsElements)component).Read(element);
            linking.Add((component, part));
        }
        foreach (Blueprint child in children)
            child.BuildTree(world, made.Layer, linking).AttachAsleep(made);
        return made;
    }

    private void Link(Component component, Part part, SceneObject root)
    {
        foreach (var (member, path) in part.References)
        {
            SceneObject? target = path == "." ? component.Object : component.Object.Find(path) ?? root.Find(path) ?? root.FindDeep(path);
            member.Set(component, Pick(member, target) ?? throw node.Mistake($"{part.Type.Name}.{member.Name}: no '{path}'"));
        }
        foreach (Member member in Members.Of(part.Type).All)
        {
            if (member.Child is not { } child || part.References.Exists(r => r.Member == member))
                continue;
            string path = child.Path.Length > 0 ? child.Path : member.Name;
            SceneObject? target = component.Object.Find(path) ?? (path.Contains('/') ? null : component.Object.FindDeep(path));
            if (Pick(member, target) is { } found)
                member.Set(component, found);
            else if (!child.Optional)
                throw node.Mistake($"{part.Type.Name} wants a child '{path}'{(target ? $" with a {member.Type.Name}" : "")}");
        }
    }

    private static object? Pick(Member member, SceneObject? target) =>
        !target ? null : member.Type == typeof(SceneObject) ? target : target.Get(member.Type);
}
