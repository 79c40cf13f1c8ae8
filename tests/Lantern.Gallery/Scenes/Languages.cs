/*
 * Stacks one card for each pair in a fixed table, a bold golden title over its body, so that line
 * breaks and glyphs can be compared in one picture.
 */
namespace Lantern.Gallery.Scenes;

/// <summary>Titles and body texts in all eight languages, wrapped by the rules of their scripts, and texts in other scripts that players write.</summary>
public sealed class Languages : GalleryScene
{
    /// <summary>
    /// The samples are chosen for hard cases: quotes and brackets that mustn't begin or end a line
    /// wrongly, accents, and right-to-left text mixed with Latin letters and digits. Shortening
    /// them may remove the very break they show.
    /// </summary>
    static readonly (string Title, string Body)[] texts =
    [
        ("灯影戏 · 简体中文", "攻击时有 12% 几率点燃目标，每秒造成 86 点火焰伤害，持续 4 秒。“引号”与（括号）……绝不会落在行首或行尾。"),
        ("燈影 · 繁體中文", "攻擊時有 12% 機率點燃目標，每秒造成 86 點火焰傷害，持續 4 秒。裝備、靈魂、寶石與公會都會保留。"),
        ("ランタン · 日本語", "攻撃時、12%の確率で対象を燃やし、毎秒86の炎ダメージを4秒間与える。「ちょっと」待ってください。"),
        ("랜턴 · 한국어", "공격 시 12% 확률로 대상을 불태우고 매초 86의 화염 피해를 4초 동안 줍니다. 장비와 영혼석을 강화하세요."),
        ("Фонарь · Русский", "При атаке с вероятностью 12% поджигает цель и наносит 86 ед. урона огнём в секунду. Ёж, щит, объём."),
        ("Farol · Español", "Al atacar, 12% de probabilidad de incendiar al objetivo: 86 de daño por segundo. ¿Qué? ¡Sí! Año, pingüino."),
        ("Lanterna · Italiano", "Attaccando, 12% di probabilità di incendiare il bersaglio: 86 danni al secondo. Perché no? Più città, là."),
        ("Lantern · English", "Attacks have a 12% chance to ignite the target, dealing 86 fire damage per second for 4 seconds. It’s “hot”."),
        ("[小满]שלום · [阿辰]سلام", "שלום לכולם! מחכים לכם ב-12:30 ליד השער (Lv.50), ומי שמאחר מביא תה. مرحبا بالجميع، نلتقي عند البوابة الساعة ١٢:٣٠"),
        ("مصباح الظل · צל הפנס", "محمد: مرحبا! أبحث عن فريق للعالم الآخر (Lv.50)، المكافأة 120 حجر."),
    ];

    /// <summary>
    /// Cards keep the order of the table, and a new pair gets its card without further change.
    /// </summary>
    public override void Build(Node canvas) => canvas.Add(Column(
        [.. texts.Select(text => Card(Text(text.Title, Theme.TitleText, Theme.Gold).Bold(), Text(text.Body)).Node)])
        .Padding(24).Background(Theme.Panel).Stretch(20));
}
