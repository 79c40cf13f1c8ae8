/*
 * Fills the monster codex with made-up counts, sets the current map and then opens the dialog, so
 * that it starts with its data in place.
 */
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data.World;
using Proto;

namespace Lantern.Gallery.Scenes.Role;

/// <summary>The monster codex of a hero who has defeated the fifteen weakest monsters.</summary>
public sealed class Codex : HeroScene
{
    protected override void OpenView()
    {
        var met = Shipped.Data.monsterTemplates.Where(static monster => monster.MobType == MobType.Idle)
            .OrderBy(static monster => monster.level.Value).Take(15);
        // Defeats fall quickly with the index through integer division: 4812, 2406, 962, 481 and
        // so on down to 24 for the fifteenth monster.
        Receive(Messages.MobCards, new MobCardList { MobCardValues = { met.Select(static (monster, index) => new MobCardValue
        {
            MobIndex = monster.index.Value, MobCounter = 4_812 / (1 + index * index), Status = 1,
        }) } });
        Receive(Messages.MobCardUpgrade, new MobCardUpgradeInfo { CurrentLevel = 3, Idle = 9_214, Dungeon = 3, Boss = 0 });
        GameUtil.GetInstance().currentMap.Value = Shipped.Data.mapNodeTemplates.Named("冰河渡");
        Open<MobCardDialog>();
    }
}
