namespace Windage.Services.StartUp;

/// <summary>Looks through the files that came with the game once it has started, so that a damaged one is told at once and not in the middle of a hunt.</summary>
public sealed class DamageSearch : Component
{
    private static readonly TimeSpan Start = TimeSpan.FromSeconds(1);

    private readonly Task<string?> search = Task.Run(static async () =>
    {
        await Task.Delay(Start);
        return ContentFile.FindDamage(Resources.Content.Root);
    });

    public static void Begin()
    {
        SceneObject thing = new("Damage search");
        thing.SurviveLoads();
        thing.Add<DamageSearch>();
    }

    protected override void Tick()
    {
        if (!search.IsCompleted)
            return;
        if (search.IsFaulted)
            Breakdown.Stop(search.Exception);
        else if (search.Result is { } file)
            Breakdown.Stop(new InvalidDataException($"'{file}' is not as it was."));
        Object.Destroy();
    }
}
