using Lantern.Engine.Drawing;

namespace Lantern.Game.World;

public enum LightMode
{
    Day,
    Night,
}

public readonly record struct LightValue(Color LightColor, float LightIntensity);

/// <summary>Switches the stage between day and night. Lamps are only lit at night.</summary>
public sealed class CombatLightManager : SceneSingleton<CombatLightManager>
{
    static readonly LightValue dayLight = new(Color.White, 1);
    static readonly LightValue nightLight = new(Color.FromHex("#A8A6C8"), 0.9f);

    readonly List<CombatLightModule> combatLightModules = [];
    GlobalLight light2D = null!;

    public LightMode lightMode { get; private set; }

    public void Add(CombatLightModule module)
    {
        module.Switch(lightMode == LightMode.Night);
        if (!combatLightModules.Contains(module))
            combatLightModules.Add(module);
    }

    public void Remove(CombatLightModule module) => combatLightModules.Remove(module);

    /// <summary>Switches to night.</summary>
    public void TurnOn() => SwitchTo(LightMode.Night, nightLight);

    public void TurnOff() => SwitchTo(LightMode.Day, dayLight);

    /// <summary>Sets the light of the whole stage without switching between day and night. For stages with a light of their own.</summary>
    public void SetGlobalLight(Color lightColor, float lightIntensity) => (light2D.Color, light2D.Intensity) = (lightColor, lightIntensity);

    protected override void Init() => light2D = Node.AddComponent<GlobalLight>();

    void SwitchTo(LightMode mode, LightValue light)
    {
        lightMode = mode;
        SetGlobalLight(light.LightColor, light.LightIntensity);
        foreach (var module in combatLightModules.ToArray())
            module.Switch(mode == LightMode.Night);
    }
}
