using System.Text;

namespace Lantern.Game.Combat;

/// <summary>
/// For developers: shows on a label how many hits and how much damage one fighter takes per second, since the last pause of more than two
/// seconds.
/// </summary>
public sealed class DPSMod
{
    const int MaxPause = 2000, MsPerSecond = 1000;

    /// <summary>Milliseconds added to the elapsed time, so that the first hits don't give an excessive rate.</summary>
    const int AddedTime = 500;

    readonly Dictionary<int, float> damages = [];
    readonly StringBuilder lines = new();
    Label txDPS = null!;
    long latestHitTime = -MaxPause - 1;
    long startDamageTime;
    long totalDamage;
    int hitCount;

    public void BindCombat(CombatMod combat) => combat.AddGetDamageListener(OnGetDamage);

    public void BindText(Label label) => txDPS = label;

    void OnGetDamage(UiDamageDetail damage)
    {
        var now = CombatManager.GetInstance().Now;
        var isAfterPause = now - latestHitTime > MaxPause;
        latestHitTime = now;
        if (isAfterPause)
        {
            (startDamageTime, totalDamage, hitCount) = (now, 0, 0);
            damages.Clear();
        }
        hitCount++;
        totalDamage += damage.damageValue;
        damages[damage.skillIndex] = damages.GetValueOrDefault(damage.skillIndex) + damage.damageValue;
        if (!isAfterPause)
            Write(now - startDamageTime);
    }

    void Write(long milliseconds)
    {
        var seconds = (milliseconds + AddedTime) / (float)MsPerSecond;
        lines.Clear();
        lines.Append($"时间:{milliseconds / MsPerSecond}s\n"); // Not translated.
        lines.Append($"{hitCount / seconds:F}次/秒\n"); // Not translated.
        foreach (var (skillIndex, damage) in damages)
            lines.Append($"{(skillIndex < 1 ? "普攻" : ScriptObjectManager.GetInstance().GetSkillTemplate(skillIndex)?.GetName())}:{damage / seconds:0}\n"); // Not translated.
        lines.Append($"总伤害:{totalDamage / seconds:0}\n"); // Not translated.
        txDPS.Text = lines.ToString();
    }
}
