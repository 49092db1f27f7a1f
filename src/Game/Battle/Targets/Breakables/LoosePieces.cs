namespace Windage.Battle.Targets.Breakables;

/// <summary>
/// The pieces that lie hidden in a thing until it breaks, and the one way to throw them: its children, each with a body, or the parts
/// "piece1", "piece2" … of a model. They stay where they come to rest, for a while.
/// </summary>
public sealed class LoosePieces : Component
{
    private const float Shrinking = 0.5f;

    private readonly record struct Piece(SceneObject Object, Body? Body, Vector3 Place, Quaternion Turn, Vector3 Scale);

    private static bool wasRehearsed;

    private readonly List<Piece> pieces = [];
    private readonly List<Body> bodies = [];
    private float since = float.NegativeInfinity;

    /// <summary>The model that has them as parts.</summary>
    [Names<Model>] public string From { get; set; } = "";

    /// <summary>Of each piece that comes from the model: lighter ones fly farther.</summary>
    public float Mass { get; set; } = 0.3f;

    /// <summary>They don't pass through each other: for few and large ones that lie side by side.</summary>
    public bool Solid { get; set; }

    /// <summary>Seconds until the first of them goes; 0 lets them lie.</summary>
    public float Stay { get; set; } = 8;

    public void Throw(in Scatter how)
    {
        Dice dice = World.Current.Dice;
        Vector3 ahead = (how.Ahead ?? how.Axes).Forward, up = how.Axes.Up, aside = how.Axes.Right;
        foreach (Body piece in Release())
        {
            Vector3 way = ahead + up * dice.Range(how.Up.Least, how.Up.Most) + aside * dice.Range(how.Aside.Least, how.Aside.Most);
            piece.AddForce(how.Push + way * how.Strength);
            piece.AddTorque(how.Whirl == 0 ? Vector3.Cross(Object.Up, way)
                : Vector3.Transform(how.Axes.Forward * -how.Whirl * dice.Range(-5f, 5f), piece.Object.Rotation));
        }
    }

    /// <summary>Shows them and lets them fall from rest, for whoever pushes them in a way of his own.</summary>
    public IReadOnlyList<Body> Release()
    {
        if (pieces.Count == 0)
            Gather();
        Object.Active = true;
        since = Time.Now;
        foreach (Piece piece in pieces)
        {
            if (piece.Object.Get<Collider>() is { } collider)
                collider.Enabled = true;
            if (piece.Body is not { } body)
                continue;
            (body.IsKinematic, body.UseGravity) = (false, true);
            body.Velocity = body.AngularVelocity = default;
        }
        return bodies;
    }

    /// <summary>The first throw of a game compiles what all others use: better while the field opens than when something breaks.</summary>
    public void Rehearse()
    {
        if (wasRehearsed)
            return;
        wasRehearsed = true;
        foreach (Body piece in Release())
            piece.AddExplosion(1, piece.Object.Position, 1);
        Restore();
    }

    /// <summary>Puts them back into the whole thing, out of sight.</summary>
    private void Restore()
    {
        foreach (var (thing, body, place, turn, scale) in pieces)
        {
            if (body)
                body.IsKinematic = true;
            thing.SetLocalPose(place, turn);
            (thing.LocalScale, thing.Active) = (scale, true);
        }
        since = float.NegativeInfinity;
        Object.Active = false;
    }

    /// <summary>Where they are seen from the beginning.</summary>
    protected override void OnCreated()
    {
        if (pieces.Count == 0)
            Gather();
    }

    protected override void Tick()
    {
        if (Stay <= 0 || since < 0 || Time.Now < since + Stay)
            return;
        bool any = false;
        for (int i = 0; i < pieces.Count; i++)
        {
            // One after the other, so that nobody sees them go at a blow.
            float left = 1 - (Time.Now - since - Stay - i * 0.15f) / Shrinking;
            SceneObject thing = pieces[i].Object;
            any |= left > 0;
            if (left >= 1 || !thing.Active)
                continue;
            if (pieces[i].Body is { } body)
                body.IsKinematic = true;
            thing.LocalScale = pieces[i].Scale * MathF.Max(left, 0.01f);
            thing.Active = left > 0;
        }
        if (!any)
            Object.Active = false;
    }

    private void Gather()
    {
        for (int i = 1; From.Length > 0 && Resources.Find<Model>($"{From}#piece{i}") is { } part; i++)
            Make(part, Resources.Load<Model>(From)!.Skeleton!);
        foreach (SceneObject child in Object.Children)
        {
            pieces.Add(new Piece(child, child.Get<Body>(), child.LocalPosition, child.LocalRotation, child.LocalScale));
            if (child.Get<Body>() is { } body)
                bodies.Add(body);
        }
    }

    private void Make(Model part, Skeleton whole)
    {
        string name = part.Name[(part.Name.IndexOf('#') + 1)..];
        Matrix4x4.Invert(whole.InverseBind[whole.IndexOf(name)], out Matrix4x4 home);
        SceneObject piece = new(name, Object) { Layer = Layers.Number("Fragment"), LocalPosition = home.Translation };
        piece.Add<ModelRenderer>().Model = part;
        piece.Add<HullCollider>();
        piece.Add(new Body { Mass = Mass, IsKinematic = true, IsDebris = !Solid });
    }
}
