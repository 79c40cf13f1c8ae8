namespace Lantern.Game.Combat.Show;

public sealed partial class CombatShow
{
    /// <summary>How large a silhouette has to be to fill a circle of radius 1.</summary>
    const float ObstacleSize = 1.4f;

    readonly List<Figure> obstacles = [];

    /// <summary>Shows what stands in the fighters' way, among them. Without a place it goes.</summary>
    public void ShowObstacles(MapModuleTemplate? place)
    {
        foreach (var obstacle in obstacles)
            stage.Leave(obstacle);
        obstacles.Clear();
        foreach (var info in place?.tileBodyColliders ?? [])
        {
            var look = new CombatModuleTemplate
            {
                icon = info.icon,
                color = Color.Lerp(place!.ground, Theme.Night, 0.6f),
                size = info.bodyRadius * ObstacleSize,
            };
            var obstacle = stage.Enter(look);
            obstacle.Goal = info.position;
            obstacle.Hold(float.MaxValue);
            obstacles.Add(obstacle);
        }
    }
}
