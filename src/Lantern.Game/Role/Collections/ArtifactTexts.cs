namespace Lantern.Game.Role;

/// <summary>Texts about artifacts and what they give.</summary>
static class ArtifactTexts
{
    /// <summary>Returns the bonus of one level, in the colour of its rarity.</summary>
    public static string Bonus(ArtifactStateInfo row, int level)
    {
        var bonuses = row.artifactValues[level - 1].states.Select(static state => ItemUtil.GetInstance().GetStateString(state.key, state.value.Value));
        return ItemUtil.GetInstance().GetRarityColorString(row.GetRarity(level), Join(bonuses, row.hunterPointPerLevel.Value * level));
    }

    public static string Name(ArtifactStateInfo row, int level) => ItemUtil.GetInstance().GetRarityColorString(row.GetRarity(level), row.GetName());

    /// <summary>Returns the honorary title of a role, which is the name of an artifact row. Empty if the role has no title.</summary>
    public static string TitleOf(LocalRoleState role) =>
        ScriptObjectManager.GetInstance().GetArtifactTemplate(role.title.Artifact.Value)?.artifactInfos.Find(row =>
            row.rowIndex.Value == role.title.Row.Value) is { } row
            ? Name(row, Math.Max(1, role.title.Level.Value)) : "";

    public static string Share(int completedLevels, int total) => $"{(float)completedLevels / Math.Max(1, total):P2}({completedLevels}/{total})";

    /// <summary>Returns the sum of the bonuses of these rows. In each row only the current level counts, because it replaces the lower ones.</summary>
    public static string Total(IReadOnlyCollection<ArtifactItem> done) => Join(
        done.SelectMany(static row => row.Value.states).GroupBy(static state => state.key, static state => state.value.Value).OrderBy(static group => group.Key)
            .Select(static group => ItemUtil.GetInstance().GetStateString(group.Key, group.Sum())),
        done.Sum(static row => row.Row.hunterPointPerLevel.Value * row.Level));

    /// <summary>Returns the sum of the bonuses of all artifacts, as calculated by the server.</summary>
    public static string Total(EncryptionRoleArtifactData bonuses) => Join(
        bonuses.encryptionRoleArtifactValues.Where(static gain => Enum.IsDefined((StateType)gain.stateType))
            .Select(static gain => ItemUtil.GetInstance().GetStateString((StateType)gain.stateType, gain.stateValue)),
        bonuses.hunterValue);

    /// <summary>Joins the bonuses, and keeps each name on one line with its value.</summary>
    static string Join(IEnumerable<string> bonuses, int hunterValue) => string.Join("   ",
        (hunterValue > 0 ? bonuses.Append($"{Word("狩猎值")}{Colon}+{hunterValue}") : bonuses).Select(Unbroken));

    /// <summary>Prevents line breaks at spaces, and with word joiners also beside Chinese and Japanese characters.</summary>
    static string Unbroken(string gain) => string.Concat(gain.Replace(' ', '\u00A0')
        .Select(static character => character < '\u2E80' ? $"{character}" : $"\u2060{character}\u2060"));
}
