/*
 * Checks how Label turns text into quads: tags, fonts, line breaks, writing direction, shrinking
 * and cutting off. Draw sets the text, runs a frame, updates the list and returns one corner per
 * visible character, so spaces and line breaks don't count. Tests then compare UVs to tell glyphs
 * apart, positions to tell lines and order, and colours to tell styles. The label is shared within
 * a test, so its settings carry over from one Draw to the next.
 */
using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.Engine;

public sealed class LabelTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly DrawList list = new(new Atlas());
    readonly Label label;

    public LabelTests()
    {
        label = game.Scene.Add<Canvas>().Node.Add<Label>();
        label.FontSize = 20;
    }

    public void Dispose() => game.Dispose();

    /// <summary>Draws the label, with a new text if given, and returns the lower left corner of each visible character.</summary>
    Vertex[] Draw(string? text = null)
    {
        // Without a new text the current one stays, which redraws after a change of settings or
        // time.
        label.Text = text ?? label.Text;
        game.Frame();
        list.Update(game.App);
        return [.. Enumerable.Range(0, list.QuadCount).Select(quad => list.Vertices[quad * 4])];
    }

    /// <summary>
    /// Only the length of the second text is compared. In the second row a closing tag returns to
    /// the enclosing colour, so "d" is FF3333 again and not white.
    /// </summary>
    [Theory]
    [InlineData("a<color=#f33>b</color>c", "abc", "FFFFFF FF3333 FFFFFF")]
    [InlineData("a<#f33>b<color=#00ff00>c</color>d", "abcd", "FFFFFF FF3333 00FF00 FF3333")]
    [InlineData("</color></b></size></x>a<color=zz>b</color><foo=1>", "ab", "FFFFFF FFFFFF")]
    [InlineData("1 < 2 <3 <任务> <", "1<2<3<任务><", null)]
    [InlineData("<size=9e99>a<size=-1>b<size>c<b", "abc<b", null)]
    [InlineData("e\u0301\u0302\u200Bx\u202Fy\tz\r", "e'xyz", null)]
    [InlineData("<sprite=99999999999>a<sprite=7 anim='7,x'><sprite = 8>", "a", "FFFFFF")]
    public void Tags_style_the_text_and_invalid_tags_are_left_out(string text, string shown, string? colors)
    {
        var drawn = Draw(text);
        Assert.Equal(shown.Length, drawn.Length);
        if (colors is not null)
            Assert.Equal(colors.Split(' ').Select(hex => Mesh.Pack(Color.FromHex(hex))), drawn.Select(corner => corner.Color));
        label.IsRich = false;
        // With tags turned off each character of a tag is drawn, so all characters except spaces
        // count.
        Assert.Equal(text.Contains('<') ? text.Count(character => character != ' ') : shown.Length, Draw().Length);
    }

    [Fact]
    public void Glyphs_follow_the_language_even_when_it_changes_during_play()
    {
        // The text is the same each time, so only the language can change the glyphs.
        var (mainland, japan, taiwan, english) = (GlyphsIn(LanguageType.CN), GlyphsIn(LanguageType.JP), GlyphsIn(LanguageType.CN_F), GlyphsIn(LanguageType.EN));
        Assert.Equal("!!! ", Differences(japan));
        Assert.Equal(" !! ", Differences(taiwan));
        Assert.Equal("    ", Differences(english));

        Vector2[] GlyphsIn(LanguageType language)
        {
            LanguageManager.GetInstance().SetLanguageType(language);
            return [.. Draw("直化骨一").Select(static corner => corner.Uv)];
        }

        // Marks each letter whose glyph differs from the mainland one. The last character looks
        // the same in all four languages.
        string Differences(Vector2[] letters) => string.Concat(letters.Zip(mainland, static (one, other) => one == other ? ' ' : '!'));
    }

    [Fact]
    public void Text_without_wrapping_stays_on_one_line()
    {
        label.Wraps = false;
        Assert.Single(Draw("a\nb\r\nc").Select(static corner => corner.Position.Y).Distinct());
        label.Wraps = true;
        // Uses one letter throughout, so the corner heights differ by line only.
        Assert.Equal(3, Draw("a\na\na").Select(static corner => corner.Position.Y).Distinct().Count());
    }

    [Fact]
    public void Text_sprites_are_drawn_and_animated_ones_change_over_time()
    {
        for (var number = 5; number < 8; number++)
            TextSprites.Current.Set(number, new Sprite($"{number}", 10, 10, static _ => { }));
        var first = Draw("a<sprite=5 anim='5,7,4'>");
        Assert.Equal(2, first.Length);
        Assert.Equal(first, Draw());
        // Sprites 5 to 7 at four pictures a second: 0.35 s falls on the second picture, and after
        // 0.85 s the cycle is back at the first.
        game.Run(0.35);
        var second = Draw();
        Assert.Equal(first[0], second[0]);
        Assert.NotEqual(first[1], second[1]);
        game.Run(0.5);
        Assert.Equal(first[1], Draw()[1]);

        label.Node.Active = false;
        // The text changes while the label is hidden and must appear once it is shown. Sprite 4
        // was never set, so it leaves no quad.
        label.Text = "<sprite=5><sprite=4>";
        label.Node.Active = true;
        Assert.Single(Draw());
    }

    [Fact]
    public void Escaped_player_text_is_shown_literally_inside_rich_text()
    {
        const string Name = "<size=90><b>x</b><<b>";
        var drawn = Draw($"<color=#f33>{Tags.Escape(Name)}</color>!");
        // The name has no spaces, so each of its characters gives a quad, plus one for the
        // exclamation mark.
        Assert.Equal(Name.Length + 1, drawn.Length);
        // The height stays that of one line at size 20, so the size tag in the name had no effect.
        Assert.Equal(28, label.Measure(1000).Y, 1f);
        // The closing tag after the name still works: the mark is no longer red.
        Assert.NotEqual(drawn[^1].Color, drawn[^2].Color);
    }

    /// <summary>
    /// Spaces give no quad, so index 1 is the dot. Position and UV are both compared.
    /// </summary>
    [Fact]
    public void A_dot_between_two_texts_looks_the_same_beside_every_script() => Assert.Equal(Draw("1 · a")[1], Draw("1 · 张")[1]);

    /// <summary>
    /// In the first row five characters of 20 pixels would fit into 100, but a comma may not begin
    /// a line, so the character before it moves down too.
    /// </summary>
    [Theory]
    [InlineData("一二三四五，六七", 100, "一二三四|五，六七")]
    [InlineData("一二三四（五六）", 100, "一二三四|（五六）")]
    [InlineData("가나다 라마바", 100, "가나다|라마바")]
    [InlineData("one two three", 80, "one two|three")]
    [InlineData("unbelievable", 60, "unbeli|evable")]
    [InlineData("lanterns burn all night long so", 260, "lanterns burn all night|long so")]
    [InlineData("攻击 12%提升", 90, "攻击 12%|提升")]
    [InlineData("持续时间 4 秒", 110, "持续时间|4 秒")]
    [InlineData("持续时间4秒", 100, "持续时间|4秒")]
    [InlineData("one two — three", 90, "one|two —|three")]
    [InlineData("it burns 4 s without", 99, "it burns|4 s|without")]
    [InlineData("10 unbelievable", 130, "10|unbelievable")]
    [InlineData("a\n\nb\u00A0c d", 30, "a||b\u00A0c|d")]
    [InlineData("草鞋を買いましょう。", 180, "草鞋を|買いましょう。")]
    [InlineData("場所にも買い物が要る", 130, "場所にも|買い物が要る")]
    [InlineData("草鞋を買いましょう。", 125, "草鞋を買いま|しょう。")]
    public void Lines_break_by_the_rules_of_each_script(string text, float width, string lines)
    {
        // Tall enough that only the width limits the text.
        label.Node.Rect!.SizeDelta = new Vector2(width, 1000);
        // The expected result is the same text with forced breaks, so all vertices must match, not
        // just the number of lines.
        var expected = Draw(lines.Replace('|', '\n'));
        Assert.Equal(expected, Draw(text));
        var measured = label.Measure(width);
        // The measured width must itself be enough for the same lines, so a box sized by Measure
        // doesn't wrap again.
        Assert.Equal(measured, label.Measure(measured.X));
    }

    /// <summary>
    /// Five characters would fit into 100 pixels in the first row, but centred text splits three
    /// and three.
    /// </summary>
    [Theory]
    [InlineData("一二三四五六", 100, "一二三|四五六")]
    [InlineData("一二三四，五六七八九十", 200, "一二三四，|五六七八九十")]
    [InlineData("一，二三四五六七八九", 180, "一，二三四|五六七八九")]
    [InlineData("one two three four", 160, "one two|three four")]
    [InlineData("unbelievable no", 130, "unbelievable|no")]
    [InlineData("草鞋を買いましょう。", 190, "草鞋を|買いましょう。")]
    public void Centred_lines_are_about_equally_long(string text, float width, string lines)
    {
        label.Align = Align.Center;
        // Reuses the other test's steps with the alignment already set, as the label belongs to
        // this instance.
        Lines_break_by_the_rules_of_each_script(text, width, lines);
    }

    /// <summary>The second text contains the characters in the order in which they are seen, from left to right.</summary>
    [Theory]
    [InlineData("שלום", "םולש")]
    [InlineData("[小满]שלום 12 עולם!", "[小满]םלוע12םולש!")]
    [InlineData("שלום, (עולם) Aster", "Aster(םלוע),םולש")]
    [InlineData("בשעה 12:30 45", "4512:30העשב")]
    [InlineData("سلام", "\uFEE1\uFEFC\uFEB3")]
    [InlineData("محمد ٣٤", "٣٤\uFEAA\uFEE4\uFEA4\uFEE3")]
    [InlineData("پچ گی", "\uFBFD\uFB94\uFB7B\uFB58")]
    public void Hebrew_and_Arabic_run_from_right_to_left(string text, string seen)
    {
        label.FontSize = 40;
        label.Wraps = false;
        // Draws each expected character alone to learn its UV. Single fails if one of them gives
        // no quad or several.
        var letters = seen.Distinct().ToDictionary(letter => Draw($"{letter}").Single().Uv, static letter => letter);
        // Sorting by x gives the order as seen, whatever order the quads have in the list. An
        // unknown glyph becomes a question mark. Arabic letters appear in their joined forms, and
        // lam with alef is one glyph, so four letters give three.
        Assert.Equal(seen, string.Concat(Draw(text).OrderBy(static corner => corner.Position.X).Select(corner => letters.GetValueOrDefault(corner.Uv, '?'))));
    }

    /// <summary>Vowel marks have no width and don't overlap, in whatever order they were typed. Without a letter they aren't drawn.</summary>
    [Theory]
    [InlineData("ש\u05C1\u05B8לום", "שלום", 2)]
    [InlineData("سل\u064E\u0651م", "سلم", 2)]
    [InlineData("سل\u0651\u064Eم", "سلم", 2)]
    [InlineData("\u064E 12", " 12", 0)]
    public void Vowel_marks_are_drawn_above_and_below_their_letter(string text, string letters, int marks)
    {
        label.FontSize = 40;
        label.Wraps = false;
        var plain = Draw(letters);
        var drawn = Draw(text);
        Assert.Equal(plain.Length + marks, drawn.Length);
        // Each letter's vertex must be the same with and without marks, so a mark may not push any
        // letter aside.
        Assert.Empty(plain.Except(drawn));
        var heights = drawn.Except(plain).Select(static corner => corner.Position.Y).Order().ToList();
        // Compares neighbours by height. With fewer than two marks there are no pairs, and only
        // the count above matters.
        Assert.All(heights.Zip(heights.Skip(1)), static pair => Assert.True(pair.Second - pair.First > 4));
    }

    /// <summary>Texts can also be drawn as paths, such as the names above heroes.</summary>
    [Theory]
    [InlineData("שלום", "םולש")]
    [InlineData("سلام", "\uFEE1\uFEFC\uFEB3")]
    [InlineData("Aster", "Aster")]
    public void Outlined_texts_follow_the_writing_direction(string text, string seen)
    {
        using var painted = Lettering.PathOf(text, 40);
        var letters = seen.Select(static letter => Lettering.PathOf($"{letter}", 40)).ToList();
        // The path must begin with the leftmost glyph. The equal number of points then shows that
        // the same joined forms were used.
        Assert.Equal(letters[0].Points[0], painted.Points[0]);
        Assert.Equal(letters.Sum(static letter => letter.PointCount), painted.PointCount);
        letters.ForEach(static letter => letter.Dispose());
    }

    [Fact]
    public void Right_to_left_text_is_cut_off_at_its_left_end()
    {
        label.FontSize = 40;
        var dots = Draw("…").Single().Uv;
        label.Wraps = false;
        label.HasEllipsis = true;
        label.Node.Rect!.SizeDelta = new Vector2(150, 60);
        var drawn = Draw("שלום לכולם").OrderBy(static corner => corner.Position.X).ToList();
        // Right-to-left text ends on the left, so the ellipsis has to be the leftmost quad.
        Assert.Equal(dots, drawn[0].Uv);
        // The text has nine letters, so eight quads at most prove that some were cut.
        Assert.InRange(drawn.Count, 4, 8);
        Assert.InRange(drawn[^1].Position.X - drawn[0].Position.X, 80, 150);
    }

    [Fact]
    public void Long_text_shrinks_before_it_is_cut_off()
    {
        label.Text = "一二三四五六七八九十";
        label.Wraps = false;
        label.HasEllipsis = true;
        label.MinFontSize = 10;
        label.Node.Rect!.SizeDelta = new Vector2(110, 40);
        game.Frame();
        // At size 10 all ten characters take 100 of the 110 pixels.
        Assert.Equal(10, Draw().Length);
        label.MinFontSize = 15;
        // Size 15 is now the smallest allowed, so six characters and the ellipsis take 105 pixels,
        // which makes seven quads.
        Assert.Equal(7, Draw().Length);
        // A text whose characters fit isn't cut off, even if its line height exceeds the rectangle.
        label.Node.Rect!.SizeDelta = new Vector2(110, 22);
        Assert.Equal(2, Draw("一二").Length);
        label.Wraps = true;
        label.MinFontSize = 0;
        // Size 20 is kept here, and the height holds one line: four characters and the ellipsis
        // take 100 pixels.
        Assert.Equal(5, Draw("一二三四五六七八九十").Length);
        Assert.Empty(Draw(""));
        // A text that ends with an empty line can be cut off as well.
        label.Node.Rect!.SizeDelta = new Vector2(5, 60);
        Assert.Equal(2, Draw("一\n").Length);
    }

    [Fact]
    public void Fonts_contain_the_characters_of_all_eight_languages()
    {
        const string Texts = "灯影攻击时有几率点燃燈影攻擊時機率點燃靈魂ランタンちょっとゲーム「々ー」한국어공격뷁힣Ёёщъ¿¡ñüàèéìòùÇß“”‘’…—·★☆↑↓→×％♥①";
        foreach (var isBold in new[] { false, true })
        {
            label.IsBold = isBold;
            // The added code point has no glyph and shows what a missing character looks like. It
            // is two chars in the string but one quad.
            var drawn = Draw(Texts + "\U0010FFFF");
            Assert.Equal(Texts.Length + 1, drawn.Length);
            // A character missing from the font would share the UV of that last quad.
            Assert.DoesNotContain(drawn[^1].Uv, drawn[..^1].Select(corner => corner.Uv));
        }
    }
}
