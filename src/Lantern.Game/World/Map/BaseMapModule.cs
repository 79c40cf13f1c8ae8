using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Look.Scenery;
using Lantern.Game.Market;
using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>The loaded stage of a place: scenery, light, music, obstacles and NPCs. BaseMapModule.Taps.cs handles the player's taps on it.</summary>
public sealed partial class BaseMapModule(MapModuleTemplate template) : Component
{
    /// <summary>The NPC that the hero has met, until the hero leaves its area.</summary>
    NpcInfo? metNpc;

    public MapModuleTemplate Template => template;

    public void InitMap()
    {
        var scenery = Battleground.Of(template);
        scenery.SetParent(App.Current.Scene);
        scenery.Attach(this);
        ColliderSystem.GetInstance().SetStage(template);
        CombatShow.GetInstance().ShowScenery(template);
        SetLight();
        BGMManager.GetInstance().Play(SoundLibrary.Find(template.backGround));
        foreach (var seller in template.npcInfos.Where(static npc => npc.shopTemplate is { hasAnvil: false }))
            AddGuideMark(seller);
        if (template.npcInfos.Count > 0)
            PlayerRoleUtil.GetInstance().AddPlayerMoveListener(OnPlayerMove);
    }

    public void DestroyMap()
    {
        ColliderSystem.GetInstance().SetStage(null);
        CombatShow.GetInstance().ShowScenery(null);
        PlayerRoleUtil.GetInstance().RemovePlayerMoveListener(OnPlayerMove);
        Node.Destroy();
    }

    void SetLight()
    {
        foreach (var lamp in template.tileBodyColliders.Where(static obstacle => obstacle.lightRadius > 0))
            AddLamp(lamp);
        var lights = CombatLightManager.GetInstance();
        if (!template.needTurnOnCombatLight)
        {
            lights.TurnOff();
            return;
        }
        lights.TurnOn();
        if (template.lightColor.A > 0)
            lights.SetGlobalLight(template.lightColor, template.lightIntensity);
    }

    void AddLamp(ObstacleInfo lamp)
    {
        var node = new Node("Lamp") { LocalPosition = new Vector3(lamp.position + new Vector2(0, lamp.bodyRadius * 1.8f), 0) };
        var light = node.AddComponent<LightView>();
        (light.Radius, light.Color, light.Intensity, light.Order) = (lamp.lightRadius, Theme.Amber, 0.7f, int.MinValue + 2);
        node.AddComponent<CombatLightModule>();
        Node.Add(node);
    }

    /// <summary>Adds the newbie guide's mark to an NPC that sells equipment. Smiths, who have an anvil, sell none.</summary>
    void AddGuideMark(NpcInfo seller)
    {
        var node = new Node("Seller") { LocalPosition = new Vector3(seller.position + new Vector2(0.3f, 1), 0) };
        var mark = Layer().Guides(GuideEvent.BuyPiece, 1);
        mark.Resize(new Vector2(4.2f, 3.6f));
        node.Add(mark);
        Node.Add(node);
    }

    /// <summary>Meets an NPC when the hero enters its area, but not again while the hero moves inside it.</summary>
    void OnPlayerMove(Vector2 position)
    {
        if (metNpc is { } met)
        {
            if (DistanceToArea(met, position) > 0)
            {
                LogUtil.E($"已离开NPC{met.npcName}范围"); // Not translated.
                metNpc = null;
            }
            return;
        }
        // Where areas overlap, the hero meets all their NPCs. Only the last of these NPCs is remembered.
        foreach (var npc in template.npcInfos)
            if (DistanceToArea(npc, position) < 0)
                Meet(metNpc = npc);
    }

    /// <summary>Returns the NPC's own shop, or the shop of the hero's job if the NPC teaches skills.</summary>
    static ShopTemplate? ShopOf(NpcInfo npc) => npc.npcType == NpcType.ShopNpc ? npc.shopTemplate
        : ScriptObjectManager.GetInstance().GetJobTemplate(RoleManager.GetInstance().GetCurrentLocalRoleState()?.job.Value ?? -1)?.shopTemplate;

    /// <summary>Returns a value below 0 inside the NPC's area and above 0 outside.</summary>
    static float DistanceToArea(NpcInfo npc, Vector2 position) => Vector2.DistanceSquared(npc.position, position) - npc.areaRadius * npc.areaRadius;

    /// <summary>Opens the NPC's shop or the world map, and stops the hero.</summary>
    void Meet(NpcInfo npc)
    {
        steeredFighter = null;
        if (npc.npcType == NpcType.TansNpc)
        {
            // The player may have opened the map while the hero was walking. Leave it as it is.
            if (!View<WorldMapPanel>().IsShown)
                Open<WorldMapPanel>();
        }
        else if (ShopOf(npc) is { } shop)
            View<MapShopDialog>().Show(shop);
        if (PlayerRoleUtil.GetInstance().GetCombatModule() is { } hero)
            hero.GetAiModule().ForceMove(hero.GetMovementModule().GetPosition());
    }
}
