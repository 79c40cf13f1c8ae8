/*
 * Shows a village with five other players, whose positions arrive twice, so that one of them is
 * seen walking.
 */
using Lantern.Gallery.Scenes.Hud;
using Proto;

namespace Lantern.Gallery.Scenes.World;

/// <summary>A village, where nobody fights, with other players.</summary>
public sealed class Village : InGame
{
    static readonly (string Name, string Job, float X, float Y)[] players =
        [("白露", "精灵牧师", -4.5f, 2), ("老张", "守护者", -2.5f, -2.5f), ("阿辰", "战士", 3, 2.5f), ("柳影", "盗贼", 5, -1), ("惊蛰", "风灵", 1.5f, -3)];

    protected override string Place => "希初村";

    protected override void Open()
    {
        base.Open();
        Later(1, () => Receive(Messages.OtherPlayers, PlayersAfterWalk(0)));
        // The second message comes a second before PictureSeconds, to catch the player on the way.
        Later(PictureSeconds - 1, () => Receive(Messages.OtherPlayers, PlayersAfterWalk(3)));
    }

    /// <summary>
    /// Both calls give the same ids, 20 to 24, so the second one moves known players. Only index 3
    /// walks: a distance of 3 takes 柳影 from X 5 to 2. Players at even indexes have a pet.
    /// </summary>
    static OtherPlayerData PlayersAfterWalk(float walkedDistance)
    {
        var pet = Shipped.Data.equipmentTemplates.First(static piece => piece is { petModules.Count: > 0 });
        return new()
        {
            OtherPlayerValues =
            {
                players.Select((player, index) => new OtherPlayerValue
                {
                    RoleId = 20 + index, RoleName = player.Name, RoleJobId = Shipped.Data.jobTemplates.Named(player.Job).index.Value,
                    RolePetIndex = index % 2 == 0 ? pet.index.Value : 0, PositionX = player.X - (index == 3 ? walkedDistance : 0), PositionY = player.Y,
                }),
            },
        };
    }
}
