using System.Numerics;
using SkiaSharp;

namespace Quorvel.Engine.Tests;

/// <summary>Compares real pixels. Each letter of the expected pictures stands for a square of 40 pixels, which is one world unit.</summary>
public sealed class DrawingTests : IDisposable
{
    const int Cell = 40, Columns = 9, Rows = 16;

    static readonly (char Letter, Color Color)[] palette =
    [
        ('.', Color.Black), ('r', Color.Red), ('g', Color.Green), ('b', Color.Blue), ('w', Color.White), ('y', new(1, 1, 0)), ('c', new(0, 1, 1)), ('-', new(0.5f, 0.5f, 0.5f))
    ];

    GameInWindow game = new(Columns * Cell, Rows * Cell);
    readonly Camera eye = Make<Camera>("Eye", new(0, 0, -10));

    public DrawingTests()
    {
        eye.OrthographicSize = Rows / 2f;
        eye.Clear = Color.Black;
    }

    public void Dispose()
    {
        Assert.Silent(game.Errors);
        game.Dispose();
    }

    static T Make<T>(string name, Vector3 at, Transform? parent = null) where T : Component, new()
    {
        var o = new SceneObject(name, asRect: parent is RectTransform || typeof(UiBehaviour).IsAssignableFrom(typeof(T)));
        if (parent != null) o.Transform.SetParent(parent, false);
        o.Transform.LocalPosition = at;
        return o.Add<T>();
    }

    /// <summary>A plain rectangle, given by its lower-left square and its size.</summary>
    static SpriteRenderer Box(char color, float x, float y, float width, float height, int order = 0, float z = 0)
    {
        var r = Make<SpriteRenderer>($"Box {color}", new(x - Columns / 2f + width / 2, y - Rows / 2f + height / 2, z));
        r.Transform.LocalScale = new(width, height, 1);
        (r.Sprite, r.Color, r.SortingOrder) = (Sprite.White, Colour(color), order);
        return r;
    }

    static Image Picture(char color, float x, float y, float width, float height, Transform parent)
    {
        var image = Make<Image>($"Picture {color}", default, parent);
        image.Rect.AnchorMin = image.Rect.AnchorMax = image.Rect.Pivot = default;
        image.Rect.AnchoredPosition = new Vector2(x, y) * Cell;
        image.Rect.SizeDelta = new Vector2(width, height) * Cell;
        image.Color = Colour(color);
        return image;
    }

    static Color Colour(char letter) => palette.First(p => p.Letter == letter).Color;

    string Shoot()
    {
        game.Run(1);
        using var picture = game.Shoot();
        return string.Join('\n',
            Enumerable.Range(0, Rows).Select(y =>
                string.Concat(Enumerable.Range(0, Columns).Select(x => Letter(picture.GetPixel(x * Cell + Cell / 2, y * Cell + Cell / 2))))));

        static char Letter(SKColor c)
        {
            foreach (var (letter, color) in palette)
                if (Math.Abs(c.Red - color.R * 255) + Math.Abs(c.Green - color.G * 255) + Math.Abs(c.Blue - color.B * 255) < 12) return letter;
            return '?';
        }
    }

    [Fact]
    public void Sprites_canvases_and_particles_are_sorted_by_layer_order_and_distance()
    {
        // Each pair would overlap the other way round without its rule.
        Box('r', 0, 12, 3, 3, order: 5).SortingLayer = "Numbers";
        Box('g', 1, 13, 3, 3, order: 9);
        Box('b', 5, 12, 3, 3, order: 2);
        Box('y', 6, 13, 3, 3, order: 1);
        Box('w', 0, 8, 3, 3, z: 5);
        Box('c', 1, 7, 3, 3, z: 1);

        var canvas = Make<Canvas>("Canvas", default);
        (canvas.Mode, canvas.Camera, canvas.SortingOrder) = (CanvasMode.Camera, eye, 20);
        Picture('r', 5, 7, 3, 3, canvas.Transform);
        Picture('y', 6, 8, 1, 1, canvas.Transform);
        Box('g', 5, 9, 4, 1, order: 21);
        Box('b', 4, 7, 4, 1, order: 19);

        var sparks = Make<ParticleSystem>("Sparks", new(0, -5, 0));
        (sparks.StartSpeed, sparks.StartSize, sparks.StartLifetime, sparks.Shape, sparks.SortingOrder) = (0, 3, 100, ParticleShape.Point, 30);
        sparks.StartColor = Gradient.Parse("#0000FF");
        sparks.Bursts = [new() { Count = 1 }];
        Box('w', 2, 2, 3, 1, order: 31);
        Box('r', 2, 3, 3, 1, order: 29);

        Assert.Equal("""
            .ggg..yyy
            rrrg.bbby
            rrrg.bbby
            rrr..bbb.
            .........
            www......
            wccc.gggg
            wccc.ryr.
            .cccbrrr.
            .........
            .........
            ...bbb...
            ..rbbb...
            ..wwwb...
            .........
            .........
            """, Shoot());
    }

    [Fact]
    public void Masks_clip_their_children_and_nested_masks_clip_further()
    {
        var canvas = Make<Canvas>("Canvas", default);
        var outer = Picture('b', 1, 4, 5, 8, canvas.Transform);
        outer.Owner.Add<RectMask>();
        Picture('r', -3, 6, 20, 1, outer.Transform);
        var inner = Picture('g', 2, 1, 6, 3, outer.Transform);
        inner.Owner.Add<RectMask>();
        // Rotated pictures are clipped too.
        var turned = Picture('y', -1, -1, 1, 12, inner.Transform);
        turned.Rect.LocalEuler = new(0, 0, -40);
        Picture('w', 0, 14, 9, 1, canvas.Transform);

        Assert.Equal("""
            .........
            wwwwwwwww
            .........
            .........
            .bbbbb...
            .rrrrr...
            .bbbbb...
            .bbbbb...
            .bbggy...
            .bbgyg...
            .bbyyg...
            .bbbbb...
            .........
            .........
            .........
            .........
            """, Shoot());
    }

    [Fact]
    public void Render_textures_appear_upright_and_are_not_drawn_until_shown()
    {
        var texture = new RenderTexture(90, 90);
        var painter = Make<Camera>("Painter", new(100, 0, -10));
        (painter.OrthographicSize, painter.TargetTexture, painter.Clear) = (1.5f, texture, new Color(0, 0, 1));
        Box('r', 100 + Columns / 2f - 1.5f, Rows / 2f + 0.5f, 3, 1);
        Box('g', 100 + Columns / 2f - 1.5f, Rows / 2f - 1.5f, 1, 1);

        game.Run(2);
        Assert.False(texture.IsCreated);           // not shown yet

        var canvas = Make<Canvas>("Canvas", default);
        var shown = Make<RawImage>("Shown", default, canvas.Transform);
        shown.Rect.SizeDelta = new(3 * Cell);
        shown.Rect.AnchorMin = shown.Rect.AnchorMax = shown.Rect.Pivot = default;
        shown.Rect.AnchoredPosition = new(Cell);
        shown.Texture = texture;
        Assert.EndsWith("""
            .rrr.....
            .bbb.....
            .gbb.....
            .........
            """, Shoot());
    }

    [Fact]
    public void Pictures_with_and_without_effects_share_a_draw_call()
    {
        var grey = new Material(Shaders.Find("Sprite")!);
        grey.SetFloat("grey", 1);
        for (int i = 0; i < 3; i++) Box('r', i * 3, 0, 2, 2);
        game.Run(1);
        double? calls = Diagnostics.Counter("DrawCalls");

        Box('w', 0, 4, 2, 2).Effects = new(0, 0.5f, 0, 0);
        Box('r', 3, 4, 2, 2).Effects = new(0, 0, 0, 1);
        var green = Box('g', 6, 4, 2, 2);
        green.SharedMaterial = grey;
        green.Color = new(0, 0.85f, 0);
        using (var picture = game.Shoot())
        {
            Assert.Equal(new SKColor(127, 127, 127), picture.GetPixel(Cell, 11 * Cell));
            Assert.Equal(SKColors.White, picture.GetPixel(4 * Cell, 11 * Cell));
            Assert.Equal(new SKColor(127, 127, 127), picture.GetPixel(7 * Cell, 11 * Cell));
        }
        Assert.Equal(calls, Diagnostics.Counter("DrawCalls"));
    }

    [Fact]
    public void Pictures_from_two_pages_share_a_draw_call_without_being_mixed_up()
    {
        const int Size = 500;
        var pages = new HashSet<Texture>();
        // Four of them fill a page.
        foreach (char color in "rrrrb")
        {
            using var pixels = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
            pixels.Erase(color == 'r' ? SKColors.Red : SKColors.Blue);
            var place = AtlasPages.Pictures.Add(Size, Size, pixels.GetPixelSpan());
            var shown = Box('w', color == 'r' ? 0 : 1, 0, 1, 1);
            shown.Sprite = new() { Name = "", Texture = place.Page, Uv = place.Uv, Size = Vector2.One, PixelsPerUnit = 1, Painted = new(0, 0, 1, 1) };
            pages.Add(place.Page);
        }
        Assert.Equal(2, pages.Count);
        Assert.EndsWith(".\nrb.......", Shoot());
        Assert.Equal(1, Diagnostics.Counter("DrawCalls"));
    }

    /// <summary>Like the rotating rays behind a prize, which reach beyond all edges of the window.</summary>
    [Fact]
    public void A_picture_larger_than_the_window_is_not_distorted_when_rotated()
    {
        const int Size = 64;
        using var pixels = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        pixels.Erase(SKColors.Red);
        pixels.Erase(SKColors.Blue, new(Size / 2, 0, Size, Size));
        var place = AtlasPages.Pictures.Add(Size, Size, pixels.GetPixelSpan());
        var halves = Box('w', -6, -2, 20, 20);
        halves.Sprite = new() { Name = "", Texture = place.Page, Uv = place.Uv, Size = Vector2.One, PixelsPerUnit = 1, Painted = new(0, 0, 1, 1) };

        var torn = new List<string>();
        for (int angle = 0; angle < 180; angle++)
        {
            halves.Transform.LocalEuler = new(0, 0, angle + 0.3f);
            var right = halves.Transform.Right;
            using var picture = game.Shoot();
            for (int y = 0; y < Rows; y++)
                for (int x = 0; x < Columns; x++)
                {
                    float side = (x + 0.5f - Columns / 2f) * right.X + (Rows / 2f - y - 0.5f) * right.Y;
                    if (MathF.Abs(side) > 1 && picture.GetPixel(x * Cell + Cell / 2, y * Cell + Cell / 2) != (side > 0 ? SKColors.Blue : SKColors.Red))
                        torn.Add($"{angle}: {x}, {y}");
                }
        }
        Assert.Empty(torn);
    }

    [Fact]
    public void A_blurred_background_is_captured_once_each_time_it_appears()
    {
        Box('r', 0, 8, 9, 8);
        var behind = Box('g', 0, 0, 9, 8);
        var canvas = Make<Canvas>("Canvas", default);
        var blur = Picture('w', 0, 0, Columns, Rows, canvas.Transform);
        blur.Material = new(Shaders.Find("Blur")!);

        using (var picture = game.Shoot())
        {
            Assert.Equal(SKColors.Red, picture.GetPixel(180, 100));
            Assert.Equal(new SKColor(0, 255, 0), picture.GetPixel(180, 540));
            var middle = picture.GetPixel(180, 320);
            Assert.InRange(middle.Red, 80, 175);
            Assert.InRange(middle.Green, 80, 175);
        }
        behind.Color = Color.Blue;
        using (var picture = game.Shoot()) Assert.Equal(new SKColor(0, 255, 0), picture.GetPixel(180, 540));

        blur.Owner.SetActive(false);
        game.Run(1);
        blur.Owner.SetActive(true);
        using (var picture = game.Shoot()) Assert.Equal(SKColors.Blue, picture.GetPixel(180, 540));
    }

    [Fact]
    public void Moving_textures_do_not_jump_when_the_time_of_the_shaders_starts_over()
    {
        const int Size = 64;
        var halves = new Texture(Size, Size, TextureUse.Repeated);
        byte[] white = new byte[Size * Size * 2];
        Array.Fill(white, byte.MaxValue);
        halves.Write(new(0, 0, Size / 2, Size), white);
        var water = Make<MeshRenderer>("Water", default);
        water.Size = new(Columns, Rows);
        water.SharedMaterial = new(Shaders.Find("Scroll")!);
        water.SharedMaterial.SetTexture(Material.Id("_MainTex"), halves);
        water.SharedMaterial.SetFloat("_Tiling", 1);
        water.SharedMaterial.SetVector(Material.Id("_Speed"), new(0.0005f, 0, 0.0192f, 0));

        game.Run(1, 9999.9f);
        string before = Shoot();
        game.Run(3);
        Assert.Equal(before, Shoot());
    }

    [Fact]
    public void Hidden_parts_of_the_ground_are_skipped_without_visible_gaps()
    {
        Box('g', 0, 0, Columns, Rows);
        var canvas = Make<Canvas>("Canvas", default);
        var blur = Picture('w', 0, 0, Columns, Rows, canvas.Transform);
        blur.Material = new(Shaders.Find("Blur")!);
        blur.Owner.SetActive(false);
        var wall = Picture('b', 0, 0, Columns, 4, canvas.Transform);

        // The ground must begin where the wall ends, at any fraction of a pixel.
        for (int step = 0; step < 8; step++)
        {
            wall.Rect.SizeDelta = new(Columns * Cell, 4 * Cell + step / 8f);
            using var picture = game.Shoot();
            for (int y = 0; y < Rows * Cell; y++) Assert.True(picture.GetPixel(180, y) is { Red: 0, Green: 0, Blue: 255 } or { Red: 0, Green: 255, Blue: 0 });
        }

        // The blur is behind the wall, and must contain the whole ground once the wall has gone.
        blur.Owner.SetActive(true);
        game.Run(1);
        wall.Owner.SetActive(false);
        Assert.DoesNotContain('.', Shoot());

        blur.Owner.SetActive(false);
        wall.Owner.SetActive(true);
        wall.Color = wall.Color.WithAlpha(0.5f);
        using (var picture = game.Shoot()) Assert.InRange(picture.GetPixel(180, 600).Green, 120, 135);
    }

    /// <param name="gap">Pixels between two pieces; negative where they overlap.</param>
    [Theory]
    [InlineData(0, true)]
    [InlineData(-0.3f, true)]
    [InlineData(1, false)]
    public void Pictures_hidden_by_several_pieces_together_are_not_drawn(float gap, bool hidesAll)
    {
        var list = new DrawList();
        Box('r', 0, 0, Columns, Rows);
        Box('w', 2, 2, 2, 2, order: 1);
        // Drawn in the order of the campaign map's pieces: below, above, between.
        for (int step = 0; step < 8; step++)
        {
            float low = 5 + step / 8f / Cell;
            var pieces = new[]
            {
                Box('g', 0, 0, Columns, low, order: 2), Box('b', 0, 10, Columns, 6, order: 2),
                Box('g', 0, low + gap / Cell, Columns, 10 - low - gap / Cell, order: 2)
            };
            using var picture = game.Shoot();
            Assert.Equal(!hidesAll, Enumerable.Range(0, Rows * Cell).Any(y => picture.GetPixel(180, y) == SKColors.Red));
            list.Clear();
            Drawing.Collect(list);
            Assert.Equal(hidesAll ? 3 : 5, list.Runs[LastCover()..].ToArray().Sum(r => r.Count));
            foreach (var piece in pieces) EngineObject.DestroyNow(piece.Owner);
        }

        int LastCover()
        {
            for (int i = list.Runs.Length - 1; i > 0; i--)
                if (list.Runs[i].IsCover) return i;
            return 0;
        }
    }

    [Fact]
    public void Unchanged_ground_is_cached_until_part_of_it_changes()
    {
        var grass = Box('g', 0, 0, Columns, Rows - 1);
        var stone = Box('w', 1, 1, 2, 2, order: 1);
        var pond = Box('b', 4, 1, 2, 2, order: 2);
        var runner = Box('r', 0, 12, 1, 1, order: 3);
        var roof = Box('y', 0, 8, Columns, 2, order: 4);
        var kept = new StillGround();
        var list = new DrawList();

        Assert.Equal(3, Run(100));
        Change(() => pond.Transform.LocalPosition += Vector3.UnitX, stays: 2);
        Change(() => pond.Color = Color.Red, stays: 2);
        Change(() => stone.Owner.SetActive(false), stays: 1);
        Change(() => stone.Owner.SetActive(true), stays: 1);
        Change(() => eye.Clear = Color.Blue, stays: 3);
        Change(() => grass.Sprite = null, stays: 0);
        // Without the moving runner, everything above it becomes part of the ground after a while.
        Change(() => runner.Owner.SetActive(false), stays: 2);
        Assert.Equal(3, Run(100));
        Change(() => eye.Transform.LocalPosition += Vector3.UnitX, stays: 0);
        // Resizing a mask changes what is visible, although nothing moves.
        var canvas = Make<Canvas>("Canvas", default);
        (canvas.Mode, canvas.Camera, canvas.SortingOrder) = (CanvasMode.Camera, eye, 9);
        var mask = Make<RectMask>("Mask", default, canvas.Transform).Rect;
        (mask.Pivot, mask.SizeDelta) = (default, new(Cell));
        Picture('r', 0, 0, 4, 4, mask);
        Assert.Equal(4, Run(100));
        Change(() => mask.SizeDelta *= 2, stays: 3);

        int Run(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                runner.Transform.LocalPosition += new Vector3(i % 2 == 0 ? 0.5f : -0.5f, 0, 0);
                game.Run(1);
                list.Clear();
                Drawing.Collect(list);
                kept.Follow(list.Runs, list.Vertices, list.Passes[0].Clear!.Value, new(0, 0, Screen.Width, Screen.Height));
            }
            return kept.Count;
        }

        // The first frame after a change must equal a full redraw, which moving the view for a frame causes.
        void Change(Action change, int stays)
        {
            Run(100);
            change();
            Assert.Equal(stays, Run(1));
            using var seen = game.Shoot();
            eye.Transform.LocalPosition += Vector3.UnitX;
            game.Run(1);
            eye.Transform.LocalPosition -= Vector3.UnitX;
            using var anew = game.Shoot();
            Assert.Equal(anew.Bytes, seen.Bytes);
        }
    }

    [Fact]
    public void The_loading_picture_shows_until_a_scene_draws_something_and_again_when_all_scenes_are_gone()
    {
        game.Dispose();
        string assets = Directory.CreateTempSubdirectory("quorvel-loading-").FullName;
        using (var red = new SKBitmap(9, 16))
        {
            red.Erase(SKColors.Red);
            File.WriteAllBytes(Path.Combine(assets, "loading.png"), red.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        }
        game = new(Columns * Cell, Rows * Cell, assets);
        using (var picture = game.Shoot()) Assert.Equal(SKColors.Red, picture.GetPixel(5, 5));
        Make<Camera>("Eye", new(0, 0, -10)).Clear = Color.Blue;
        using (var picture = game.Shoot()) Assert.Equal(SKColors.Red, picture.GetPixel(5, 5));
        Box('g', 4, 4, 1, 1);
        using (var picture = game.Shoot()) Assert.Equal(SKColors.Blue, picture.GetPixel(5, 5));
        var last = Scenes.Active;
        Scenes.SetActive(Scenes.Create("Bare"));
        Scenes.Unload(last);
        using (var picture = game.Shoot()) Assert.Equal(SKColors.Red, picture.GetPixel(5, 5));
        Directory.Delete(assets, true);
    }

    [Fact]
    public void The_clear_colour_stays_until_another_camera_sets_its_own()
    {
        eye.Clear = Color.Blue;
        using (var picture = game.Shoot()) Assert.Equal(SKColors.Blue, picture.GetPixel(5, 5));
        eye.Owner.SetActive(false);
        using (var picture = game.Shoot()) Assert.Equal(SKColors.Blue, picture.GetPixel(5, 5));
        Make<Camera>("Next", new(0, 0, -10)).Clear = Color.Red;
        using (var picture = game.Shoot()) Assert.Equal(SKColors.Red, picture.GetPixel(5, 5));
    }

    [Fact]
    public void A_texture_that_outlives_its_window_can_be_created_again_in_the_next()
    {
        var texture = new RenderTexture(10, 10);
        texture.Create();
        Assert.True(texture.IsCreated);
        game.Dispose();
        Assert.False(texture.IsCreated);
        texture.Release();
        game = new(Columns * Cell, Rows * Cell);
        Assert.False(texture.IsCreated);
        texture.Create();
        Assert.True(texture.IsCreated);
    }
}
