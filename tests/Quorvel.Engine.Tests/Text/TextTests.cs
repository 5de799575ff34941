using System.Globalization;
using System.Numerics;

namespace Quorvel.Engine.Tests;

public sealed class TextTests : IDisposable
{
    readonly Stage stage = new();
    public void Dispose() => stage.Dispose();

    Text Make(string content, float width = 600, float height = 200)
    {
        var text = stage.Box<Text>("Text", 0, 0, width, height);
        text.Content = content;
        return text;
    }

    /// <summary>Everything that the screen would show, in drawing order.</summary>
    static Drawn[] Shown() => [.. DrawList.Capture()];

    [Theory]
    [InlineData("Hello", 5, "Hello")]
    [InlineData("<b>He</b>l<i>l</i>o", 5, "Hello")]
    [InlineData("a<br>b\nc", 5, "a\nb\nc")]
    [InlineData("<color=#FF0000>1</color> < 2 <3> </x>", 14, "1 < 2 <3> </x>")]                // not valid tags, so shown as text
    [InlineData("<color=red>x</color>", 20, "<color=red>x</color>")]
    [InlineData("<size=120%><uppercase>big</size>gr</uppercase>oß", 7, "BIGGRoß")]
    [InlineData("<sprite=\"Icons\" name=\"gold\"> 100", 5, "\uFFFC 100")]
    [InlineData("a<space=2em>b", 2, "ab")]
    [InlineData("𝄞<u>é</u>", 2, "𝄞é")]
    public void Tags_are_applied_and_not_counted_as_characters(string content, int count, string letters)
    {
        var rich = new RichText();
        rich.Read(content, new("Baloo"), withTags: true);
        Assert.Equal(letters, rich.Letters.ToString());
        var text = Make(content);
        Assert.Equal(count, text.CharacterCount);
        text.Style = "Title";
        Shown();
    }

    [Fact]
    public void Escaped_text_cannot_contain_tags()
    {
        var text = Make($"<b>{Text.Escape("<size=500>I won</size>")}</b>");
        Assert.Equal("<size=500>I won</size>".Length, text.CharacterCount);
        text.RichText = false;
        Assert.Equal("<b><size=500>I won</size></b>".Length, text.CharacterCount);
    }

    [Fact]
    public void Formatting_changes_the_width_of_a_text()
    {
        float Width(string content) => Make(content).PreferredSize.X;
        Assert.Equal(Width("ab") * 2, Width("<size=200%>ab</size>"), 0.01);
        Assert.Equal(Width("abc") + 36, Width("a<space=1em>b<alpha=#60>c"), 0.5);
        Assert.Equal(Width("AV"), Width("<color=#FF0000>A</color>V"), 2.5);
        Assert.True(Width("AV") < Width("A") + Width("V") - 1, "no kerning");
        Assert.NotEqual(Width("Bread"), Width("<style=\"Title\">Bread</style>"));
    }

    [Fact]
    public void Lines_break_between_words_and_follow_the_alignment()
    {
        var text = Make("one two three", 100, 300);
        text.ForceLayout();
        float height = text.PreferredSize.Y;
        Assert.Equal(3 * 36 * 1.1f, height, 0.01);

        text.Content = "one";
        Assert.Equal(36 * 1.1f, text.PreferredSize.Y, 0.01);
        var one = Assert.Single(Shown(), d => d.Texture != Texture.White);
        Assert.Equal(960, one.Bounds.Center.Y, 8.0);                                            // the text has no capitals
        Assert.Equal(540 - 50, one.Bounds.X, 4.0);

        text.Align = TextAlign.Right;
        text.VerticalAlign = TextVerticalAlign.Top;
        one = Assert.Single(Shown());
        Assert.Equal(540 + 50, one.Bounds.XMax, 4.0);
        Assert.InRange(one.Bounds.YMax, 960 + 150 - 36, 960 + 150);
    }

    [Fact]
    public void Lines_are_balanced_and_a_number_stays_with_the_next_word()
    {
        var text = Make("Bread, butter and some", 2000, 300);
        float room = text.PreferredSize.X + 1;
        text.Rect.SizeDelta = new(room, 300);
        text.Content += " jam";
        Assert.InRange(Assert.Single(Shown()).Bounds.Width, room / 2, room * 0.85f);

        text.Align = TextAlign.Left;
        foreach (string number in (string[])["12", "<color=#FF0000>12</color>"])
        {
            (text.Content, text.Rect.SizeDelta) = ($"Stop for {number}", new(2000, 300));
            text.Rect.SizeDelta = new(text.PreferredSize.X + 1, 300);
            text.Content += " seconds";
            Assert.Equal(text.PenBefore(0), text.PenBefore("Stop for ".Length), 0.01);
        }

        // Without enough room for both, the line breaks between them rather than inside a word.
        (text.Content, text.Rect.SizeDelta) = ("seconds", new(2000, 300));
        text.Rect.SizeDelta = new(text.PreferredSize.X + 1, 300);
        text.Content = "12 seconds";
        Assert.Equal(text.PenBefore(0), text.PenBefore("12 ".Length), 0.01);

        // Each paragraph is balanced separately.
        (text.Content, text.Rect.SizeDelta) = ("Bread, butter and some jam\nNothing else for him today", new(room, 300));
        Assert.Equal(text.PenBefore(0), text.PenBefore("Bread, butter and ".Length), 0.01);

        // Text that doesn't fit isn't balanced, so that as much of it as possible is shown.
        (text.Content, text.Overflow, text.Rect.SizeDelta) = ("Bread, butter and some jam", TextOverflow.Cut, new(room, 40));
        Assert.InRange(Assert.Single(Shown()).Bounds.Width, room * 0.9f, room);
    }

    [Fact]
    public void AutoSize_uses_the_largest_whole_size_that_fits_and_Ellipsis_shortens_the_text()
    {
        var text = Make("A long name for a small sign", 300, 50);
        (text.AutoSize, text.Wrap) = (new(10, 60), false);
        float size = text.CurrentSize;
        Assert.InRange(size, 15, 30);
        Assert.Equal(size, MathF.Round(size));
        text.AutoSize = default;
        text.Size = size;
        Assert.InRange(text.PreferredSize.X, 300 - 300 / size, 300);

        // Two lines allow larger letters than one.
        (text.AutoSize, text.Wrap, text.Rect.SizeDelta) = (new(10, 60), true, new(300, 100));
        Assert.True(text.CurrentSize > size);

        (text.AutoSize, text.Size, text.Wrap, text.Overflow) = (default, 40, false, TextOverflow.Ellipsis);
        var shown = Assert.Single(Shown());
        Assert.InRange(shown.Bounds.Width, 240, 302);
        text.Overflow = TextOverflow.Show;
        Assert.True(Assert.Single(Shown()).Bounds.Width > 400);

        // Only the last word and the space before it make room for the ellipsis.
        text.Content = "A long name…";
        (text.Rect.SizeDelta, shown) = (new(text.PreferredSize.X + 3, 50), Assert.Single(Shown()));
        (text.Content, text.Overflow) = ("A long name etc", TextOverflow.Ellipsis);
        Assert.Equal(shown.Bounds.Width, Assert.Single(Shown()).Bounds.Width, 3f);
    }

    [Fact]
    public void MaxVisibleCharacters_hides_letters_without_moving_the_others()
    {
        var text = Make("Typed");
        var all = Assert.Single(Shown()).Bounds;
        text.MaxVisibleCharacters = 2;
        var two = Assert.Single(Shown()).Bounds;
        Assert.Equal(all.X, two.X);
        Assert.True(two.Width < all.Width * 0.6f);
        text.MaxVisibleCharacters = 0;
        Assert.Empty(Shown());
        Assert.Equal(5, text.CharacterCount);
    }

    [Fact]
    public void Changed_is_raised_once_per_change_when_the_new_content_can_be_read()
    {
        var text = Make("");
        var heard = new List<int>();
        Text.Changed += t => heard.Add(t.CharacterCount);
        text.Content = "abc";
        text.Content = "abc";
        text.SetFormatted("{0}/{1}", 7, 10);
        text.SetFormatted("{0}/{1}", 7, 10);
        Assert.Equal([3, 4], heard);
        Assert.Equal("7/10", text.Content);
    }

    [Fact]
    public void A_counter_that_changes_every_frame_allocates_nothing()
    {
        var text = Make("0/100");
        void Count(int from, int to)
        {
            for (int i = from; i < to; i++)
            {
                text.SetFormatted("{0}/{1}", i, 100);
                _ = text.PreferredSize;
                text.ForceLayout();
            }
        }
        Count(100, 300);
        Assert.Equal(0, Memory.TakenBy(() => Count(300, 600)));
    }

    [Fact]
    public void Visible_numbers_follow_the_culture_but_numbers_in_tags_do_not()
    {
        var culture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new("de-DE");
        try
        {
            var text = Make("<size=1.5>x</size><space=0.5em>");
            Assert.Equal(1, text.CharacterCount);
            text.SetFormatted("{0:0.0}", 1.5f);
            Assert.Equal("1,5", text.Content);
        }
        finally { CultureInfo.CurrentCulture = culture; }
    }

    [Fact]
    public void FindLink_returns_the_link_under_a_touch()
    {
        var text = Make("Read the <link=\"terms\">terms</link>", 400, 100);
        float end = text.PreferredSize.X;
        Assert.Equal("terms", text.FindLink(new(540 - 200 + end - 10, 960)));
        Assert.Null(text.FindLink(new(540 - 190, 960)));
        Assert.Null(text.FindLink(new(540 - 200 + end - 10, 900)));
    }

    [Fact]
    public void Letters_missing_from_a_font_come_from_the_next_one()
    {
        // Titan One has no ș; Baloo 2 has.
        var text = Make("ș");
        text.Style = "Title";
        Assert.True(text.PreferredSize.X > 5);
        var fonts = new FontMetrics();
        Assert.False(fonts.HasGlyph("TitanOne-Regular.ttf", 'ș'));
        Assert.NotEmpty(Shown());
    }

    [Fact]
    public void Letters_after_a_right_to_left_word_keep_their_order()
    {
        var text = Make("שלום 12 ");
        float[] pens = [.. Enumerable.Range(0, 8).Select(text.PenBefore)];
        Assert.Equal(pens.Distinct().Order(), pens);
    }

    [Fact]
    public void Text_in_the_world_has_the_same_scale_as_sprites()
    {
        var eye = new SceneObject("Eye").Add<Camera>();
        eye.Owner.Tag = "MainCamera";
        (eye.OrthographicSize, eye.Transform.Position) = (9.6f, new(0, 0, -10));
        var number = new SceneObject("Number") { Layer = 0 }.Add<Text>();
        (number.Content, number.Size, number.Align) = ("100", 50, TextAlign.Center);
        number.Transform.Position = new(2, 3, 0);

        var shown = Assert.Single(Shown());
        Assert.Equal(new Vector2(740, 1260), shown.Bounds.Center, EqualityComparer<Vector2>.Create((a, b) => (a - b).Length() < 4));
        Assert.InRange(shown.Bounds.Height, 25, 45);

        // On a rectangle in the world, text uses the rectangle's units. Below a canvas, the canvas draws it.
        EngineObject.DestroyNow(number.Owner);
        var sign = new SceneObject("Sign", asRect: true).Add<Text>();
        (sign.Content, sign.Size) = ("100", 0.5f);
        Assert.Equal(shown.Bounds.Height, Assert.Single(Shown()).Bounds.Height, 1.0);
        sign.Transform.SetParent(stage.Canvas, false);
        sign.Size = 50;
        Assert.Same(stage.Canvas.Owner.Get<Canvas>(), Assert.Single(Shown()).Entry);
    }

    [Fact]
    public void Text_that_keeps_changing_its_size_does_not_fill_the_atlas()
    {
        var text = Make("WONDERFUL", 3000, 400);
        (text.Style, text.Align) = ("Title", TextAlign.Center);
        int first = Glyphs.Generation;
        for (int i = 0; Glyphs.Generation < first + 2; i++)
        {
            text.Size = 60 + i % 140;
            text.Content = i / 140 % 2 == 0 ? "WONDERFUL" : "MIGHTY";
            stage.Game.Frame();
            Assert.NotEmpty(Shown());
            Assert.True(i < 2000);
        }
        Assert.InRange(AtlasPages.Pictures.Count, 1, 6);
    }
}
