/*
 * Turns a parsed template element into a recipe, then makes scene objects from it. The constructor
 * chooses the component parts, parses attribute text into member values and makes the child
 * blueprints; Build and BuildAll then use the result as often as wanted. Each build first creates
 * whole trees through BuildTree, noting every component in one list, and only then runs Link over
 * that list, because a reference may point at an object made later. Both stages report to the same
 * Mistakes.
 */
using System.Collections;
using System.Numerics;
using System.Reflection;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Fields;
using Windage.Engine.Scene;
using Windage.Engine.Ui;

namespace Windage.Engine.Assets;

/// <summary>
/// A template element worked out once: which components it has and which values go where. Building from it is cheap.
/// Mistakes are collected, and what is wrong is left out, so that the rest is still seen.
/// </summary>
internal sealed partial class Blueprint
{
    /// <summary>
    /// Held beyond the constructor because building and linking report here too.
    /// </summary>
    private readonly Mistakes mistakes;
    private readonly TemplateNode node;
    private readonly List<Part> parts = [];
    private readonly List<Blueprint> children = [];
    private readonly string name, tag = "";
    /// <summary>
    /// Minus one means that the element names no layer: BuildTree then takes the parent's.
    /// </summary>
    private readonly int layer = -1;
    private readonly bool active = true;
    private readonly Vector3 position, euler, scale = Vector3.One;

    /// <summary>
    /// One component to be made. Values are parsed once and serve each build, while References stay
    /// as paths, since their targets exist only once the objects are built. Elements are read anew
    /// by each component made.
    /// </summary>
    private sealed class Part(Type type)
    {
        public readonly Type Type = type;
        public readonly List<(Member Member, object? Value)> Values = [];
        public readonly List<(Member Member, string Path)> References = [];
        public readonly List<TemplateNode> Elements = [];
    }

    /// <summary>It or something below it names a model or a landscape, and so keeps it.</summary>
    public bool IsLarge => parts.Exists(static p => p.Values.Exists(static v => v.Value is Model or Landscape)) || children.Exists(static c => c.IsLarge);

    /// <summary>"file(line)".</summary>
    public string Place => $"{node.File}({node.Line})";

    /// <summary>None for an element that only feeds its parent's components.</summary>
    public static Blueprint? Of(TemplateNode node, bool parentHasRect, Mistakes mistakes) =>
        node.Tag == "add" || ComponentNames.ByElement(node.Tag) is not null ? null : new Blueprint(node, parentHasRect, mistakes);

    /// <summary>
    /// The order matters. Parts from the tag, the classes and the child elements must exist before
    /// attributes look for a member to fill. Parts from "add" come later, so that the element's own
    /// attributes do not land in them.
    /// </summary>
    private Blueprint(TemplateNode node, bool parentHasRect, Mistakes mistakes)
    {
        (this.node, this.mistakes) = (node, mistakes);
        name = node.Name;

        // Below a rect an element gets a rect too, unless it is an "obj" or gives a "pos".
        if (parentHasRect && node.Tag != "obj" && node["pos"] is null)
            Require(typeof(UiRect));
        if (ComponentNames.ByTag(node.Tag) is { } own)
            Require(own);
        else if (node.Tag is not ("node" or "obj" or "scene" or "panel"))
            mistakes.Add(node, $"<{node.Tag}> is unknown");
        if (node.Tag == "panel")
            Require(typeof(UiRect));
        foreach (string word in (node["class"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (ComponentNames.ByClass(word) is { } type)
                Require(type);
            else
                mistakes.Add(node, $"no component class '{word}'");
        }
        // Such a child becomes no object. Require adds its reader if need be, and several children
        // with the same reader gather in one part, in their order.
        foreach (TemplateNode child in node.Children)
            if (ComponentNames.ByElement(child.Tag) is { } reader)
                Require(reader).Elements.Add(child);

        // A name without a case of its own belongs to some component and goes to Assign. Where
        // "on" and "hide" are both given, the later one decides.
        foreach (TemplateAttribute attribute in node.Attributes)
        {
            string value = attribute.Value;
            switch (attribute.Name)
            {
                case "n" or "class": break;
                case "tag": tag = value; break;
                case "layer": layer = ReadLayer(value); break;
                case "on": active = value != "0"; break;
                case "hide": active = value == "0"; break;
                case "pos": position = Read<Vector3>("pos", value); break;
                // A single number turns about z alone: "90" becomes (0, 0, 90).
                case "rot": euler = Values.Number(value, out float roll) ? new Vector3(0, 0, roll) : Read<Vector3>("rot", value); break;
                // One comma means two numbers: "2,3" is read as "2,3,1", which leaves z unscaled.
                case "scale": scale = Read<Vector3>("scale", value.Count(c => c == ',') == 1 ? value + ",1" : value); break;
                default: Assign(attribute.Name, value); break;
            }
        }
        // Treated like a "text" attribute. Assign may add a part for it, so this comes before the
        // check for a bare rect.
        if (node.Text.Length > 0)
            Assign("text", node.Text);

        // A bare interface element covers its parent: it only groups what is below it.
        if (parts.Find(p => p.Type == typeof(UiRect)) is { } rect && !rect.Values.Exists(v => v.Member.Name is nameof(UiRect.Place) or nameof(UiRect.SizeDelta))
            && !parts.Exists(p => p.Type == typeof(Image) || p.Type == typeof(Label) || p.Type.IsAssignableTo(typeof(Flow))))
            rect.Values.Insert(0, (Members.Of(typeof(UiRect)).Find(nameof(UiRect.Place))!, UiPlace.Everything));

        foreach (TemplateNode child in node.Children)
            if (child.Tag == "add")
                AddComponent(child);
        // Asked only now, because an "add" may have brought the rect that the children depend on.
        bool hasRect = parts.Exists(p => p.Type == typeof(UiRect));
        foreach (TemplateNode child in node.Children)
            if (Of(child, hasRect, mistakes) is { } made)
                children.Add(made);
    }

    private T Read<T>(string attribute, string value) where T : struct
    {
        if (Values.TryParse(typeof(T), value, out object? parsed, out string expected))
            return (T)parsed!;
        mistakes.Add(node, $"{attribute}=\"{value}\": expected {expected}");
        return default;
    }

    /// <summary>
    /// A layer's name is tried first, then a number from 0 to 31. So "40", unless a layer is called
    /// that, is a mistake and gives -1, which means the parent's layer.
    /// </summary>
    private int ReadLayer(string value)
    {
        if (Layers.Number(value) is >= 0 and var number || int.TryParse(value, out number) && number is >= 0 and < 32)
            return number;
        mistakes.Add(node, $"no layer '{value}'");
        return -1;
    }

    /// <summary>
    /// Matches the exact type, so asking twice gives the same part.
    /// </summary>
    private Part Require(Type type) => parts.Find(p => p.Type == type) ?? AddPart(type);

    /// <summary>
    /// Adds a part even if there is one of the same type. What the class or its bases require goes
    /// in first, so that it is also built first; a derived class already present satisfies the
    /// need. Classes must not require each other in a circle, as a part joins the list only after
    /// its needs.
    /// </summary>
    private Part AddPart(Type type)
    {
        foreach (RequiresAttribute needed in type.GetCustomAttributes<RequiresAttribute>(true))
            if (!parts.Exists(p => p.Type.IsAssignableTo(needed.Component)))
                AddPart(needed.Component);
        Part part = new(type);
        parts.Add(part);
        return part;
    }

    /// <summary>
    /// Unlike Require, this can give an element a second component of one class. Attributes go to
    /// the new part alone, and all children become elements for it to read. With an unknown class
    /// the whole "add" is dropped.
    /// </summary>
    private void AddComponent(TemplateNode add)
    {
        if (ComponentNames.ByClass(add["class"] ?? "") is not { } type)
        {
            mistakes.Add(add, $"no component class '{add["class"]}'");
            return;
        }
        Part part = AddPart(type);
        foreach (TemplateAttribute attribute in add.Attributes)
        {
            if (Members.Of(type).Find(attribute.Name) is { } member)
                Set(part, member, attribute.Value, add);
            else if (attribute.Name != "class")
                mistakes.Add(add, $"{type.Name} has no '{attribute.Name}'");
        }
        part.Elements.AddRange(add.Children);
    }

    /// <summary>
    /// The first part with a fitting member takes the value, so the order of parts decides. A
    /// prefix narrows it to one class: in "Label.size" the dot is at 5, which leaves "Label" as the
    /// class and "size" as the member. Without a dot the index is -1, and the slice from 0 is the
    /// whole name.
    /// </summary>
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
        // No part has it, but the attribute may bring its own component, which is then added with
        // its needs.
        if (ComponentNames.ByAttribute(attribute) is { } brought)
            Set(Require(brought), Members.Of(brought).Find(attribute)!, value, node);
        else
            mistakes.Add(node, $"<{node.Tag}{(name.Length > 0 ? $" n=\"{name}\"" : "")}> has no '{attribute}'");
    }

    /// <summary>
    /// References are set aside first, as their text is a path and not a value; for an array the
    /// element type decides. An empty value skips the check against known names. Text for
    /// SaidAttribute members is wrapped in Words, so that each build can ask for it again. What
    /// fails is reported and the member is not set.
    /// </summary>
    private void Set(Part part, Member member, string value, TemplateNode at)
    {
        if (Values.IsReference(member.Type.GetElementType() ?? member.Type))
            part.References.Add((member, value));
        else if (value.Length > 0 && member.Info.GetCustomAttribute<NamesAttribute>() is { } names && !names.Exists(value))
            mistakes.Add(at, $"{member.Name}=\"{value}\": there is no such {names.Kind}");
        else if (member.Info.IsDefined(typeof(SaidAttribute)))
            part.Values.Add((member, new Words(value)));
        else if (Values.TryParse(member.Type, value, out object? parsed, out string expected))
            part.Values.Add((member, parsed));
        else
            mistakes.Add(at, $"{member.Name}=\"{value}\": expected {expected}");
    }

    /// <summary>Builds the tree asleep; the caller places and wakes it.</summary>
    public SceneObject Build(World world, SceneObject? parent)
    {
        // Filled by BuildTree for the whole tree. The parent only lends its layer here; the new
        // root is not attached to it.
        List<(Blueprint, Component, Part)> linking = [];
        SceneObject root = BuildTree(world, parent ? parent.Layer : 0, linking);
        foreach (var (blueprint, component, part) in linking)
            blueprint.Link(component, part, [root]);
        return root;
    }

    /// <summary>Builds trees that may refer to each other, as the roots of a scene do.</summary>
    public static List<SceneObject> BuildAll(IEnumerable<Blueprint> blueprints, World world)
    {
        List<(Blueprint, Component, Part)> linking = [];
        // The spread builds all the trees at once, before the loop below. Left lazy, the list for
        // linking would still be empty.
        List<SceneObject> roots = [.. blueprints.Select(b => b.BuildTree(world, 0, linking))];
        foreach (var (blueprint, component, part) in linking)
            blueprint.Link(component, part, roots);
        return roots;
    }

    private SceneObject BuildTree(World world, int parentLayer, List<(Blueprint, Component, Part)> linking)
    {
        SceneObject made = new(world, name) { Tag = tag, Layer = layer >= 0 ? layer : parentLayer, MadeBy = this };
        // Put to sleep before it gets any component, and children are attached asleep as well.
        made.Sleep();
        made.Active = active;
        made.SetLocalPose(position, Angles.FromEuler(euler));
        made.LocalScale = scale;
        foreach (Part part in parts)
        {
            Component component = made.Add(part.Type);
            foreach (var (member, value) in part.Values)
                Give(component, member, value);
            foreach (TemplateNode element in part.Elements)
                ReadElement((IReadsElements)component, element);
            // Noted after values and elements are in, so that Link works on filled components.
            linking.Add((this, component, part));
        }
        // The layer is handed down: under a parent on layer 5, a child that names none is on 5
        // too.
        foreach (Blueprint child in children)
            child.BuildTree(world, made.Layer, linking).AttachAsleep(made);
        return made;
    }

    /// <summary>Some members read their text themselves, such as the path of a road.</summary>
    private void Give(Component component, Member member, object? value)
    {
        try
        {
            // OwnOf copies a list by passing it to a constructor of its own type, so a list type
            // used here needs one that accepts it. Arrays are handed over as they are and shared
            // between builds.
            member.Set(component, OwnOf(value));
        }
        catch (FormatException e)
        {
            mistakes.Add(node, $"{component.GetType().Name}.{member.Name}: {e.Message}");
        }
    }

    /// <summary>Lists can change, so each component gets its own. Words are said in the language of whoever plays.</summary>
    private static object? OwnOf(object? value) => value switch
    {
        Words words => words.ToString(),
        IList and not Array => Activator.CreateInstance(value.GetType(), value),
        _ => value,
    };

    /// <summary>
    /// A ContentException costs only this element; the build goes on.
    /// </summary>
    private void ReadElement(IReadsElements component, TemplateNode element)
    {
        try
        {
            component.Read(element);
        }
        catch (ContentException e)
        {
            mistakes.Add(e);
        }
    }

    /// <summary>
    /// Runs once all trees of the build exist. Paths written in the template come first, then
    /// members that look for a child by themselves.
    /// </summary>
    private void Link(Component component, Part part, IReadOnlyList<SceneObject> roots)
    {
        foreach (var (member, path) in part.References)
        {
            if (member.Type.IsArray)
                member.Set(component, FindAll(component, member, path, roots));
            else if (Pick(member.Type, FindFrom(component, path, roots)) is { } found)
                member.Set(component, found);
            else
                mistakes.Add(node, $"{part.Type.Name}.{member.Name}: no '{path}'");
        }
        foreach (Member member in Members.Of(part.Type).All)
        {
            // A path from the template takes precedence, even one that found nothing.
            if (member.Child is not { } child || part.References.Exists(r => r.Member == member))
                continue;
            string path = child.Path.Length > 0 ? child.Path : member.Name;
            // A plain name may lie at any depth, but a path with a slash must match from this
            // object down.
            SceneObject? target = component.Object.Find(path) ?? (path.Contains('/') ? null : component.Object.FindDeep(path));
            if (Pick(member.Type, target) is { } found)
                member.Set(component, found);
            else if (!child.Optional)
                mistakes.Add(node, $"{part.Type.Name} wants a child '{path}'{(target ? $" with a {member.Type.Name}" : "")}");
        }
    }

    /// <summary>"A,B/C": the missing ones are left out.</summary>
    private Array FindAll(Component component, Member member, string paths, IReadOnlyList<SceneObject> roots)
    {
        Type type = member.Type.GetElementType()!;
        List<object> found = [];
        foreach (string path in paths.Split(',', StringSplitOptions.TrimEntries))
        {
            if (Pick(type, FindFrom(component, path, roots)) is { } one)
                found.Add(one);
            else
                mistakes.Add(node, $"{component.GetType().Name}.{member.Name}: no '{path}'");
        }
        // Sized by what was found: three paths with one missing give an array of two, without a
        // gap.
        Array all = Array.CreateInstance(type, found.Count);
        for (int i = 0; i < found.Count; i++)
            all.SetValue(found[i], i);
        return all;
    }

    /// <summary>
    /// The object's own surroundings win over the rest: "." is itself, then comes what Find gives
    /// from it, then the roots.
    /// </summary>
    private static SceneObject? FindFrom(Component component, string path, IReadOnlyList<SceneObject> roots) =>
        path == "." ? component.Object : component.Object.Find(path) ?? FindIn(roots, path);

    /// <summary>
    /// With several roots their names count first: "Shop/Door" looks for "Door" in the root "Shop".
    /// A root so named beats anything deeper. A lone root's name is not tried, and the path is then
    /// sought inside each root in turn.
    /// </summary>
    private static SceneObject? FindIn(IReadOnlyList<SceneObject> roots, string path)
    {
        foreach (SceneObject root in roots)
            if (roots.Count > 1 && (root.Name == path ? root : path.StartsWith(root.Name + "/", StringComparison.Ordinal) ? root.Find(path[(root.Name.Length + 1)..]) : null) is { } named)
                return named;
        foreach (SceneObject root in roots)
            if ((root.Find(path) ?? root.FindDeep(path)) is { } below)
                return below;
        return null;
    }

    /// <summary>
    /// Null when there is no target or it lacks the component, which callers treat as not found.
    /// </summary>
    private static object? Pick(Type type, SceneObject? target) =>
        !target ? null : type == typeof(SceneObject) ? target : target.Get(type);
}
