namespace Windage.Battle.Field.Cameras;

/// <summary>The way a shot covers its distance: evenly at first, then ever faster, there exactly in time.</summary>
public sealed class MotionModel(float totalDistance, float totalTime)
{
    private float speed, even, faster, growth;

    public void CreatModel(float uniformSpeed, float accelerateTime)
    {
        (speed, faster) = (uniformSpeed, accelerateTime);
        CreatModel();
    }

    /// <summary>Once more, with the speed and time that it has.</summary>
    public void CreatModel()
    {
        even = totalTime - faster;
        growth = faster > 0 ? (totalDistance - totalTime * speed) / (faster * faster) : 0;
    }

    public float GetMoveDistance(float time)
    {
        // Nothing takes no time: it is there at once.
        if (totalTime <= 0 || time >= totalTime)
            return totalDistance;
        float since = Math.Max(time - even, 0);
        return speed * time + growth * since * since;
    }
}
