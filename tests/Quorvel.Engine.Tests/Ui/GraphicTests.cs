using System.Numerics;

namespace Quorvel.Engine.Tests;

public sealed class GraphicTests : IDisposable
{
    readonly Stage stage = new();
    public void Dispose() => stage.Dispose();

    /// <summary>Gives a test access to the mesh of a graphic.</summary>
    sealed class Corners : Component, IMeshModifier
    {
        public MeshBuffer Mesh = new();
        public void Modify(MeshBuffer mesh) => Mesh = mesh;

        public float Area
        {
            get
            {
                float sum = 0;
                for (int i = 0; i < Mesh.Triangles.Count; i += 3)
                {
                    var (a, b, c) = (At(i), At(i + 1), At(i + 2));
                    sum += MathF.Abs((b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y)) / 2;
                }
                return sum;
            }
        }

        Vector2 At(int i) => Mesh.Vertices[Mesh.Triangles[i]].Position;
    }

    /// <summary>A sprite of 64 × 64 pixels, of which the 4 on the left are empty. On its page, it extends from (0.5, 0.5) to (0.8, 0.9).</summary>
    static Sprite Picture(Vector4 border = default) => new()
    {
        Name = "picture", Texture = Texture.White, Size = new(64), Border = border, Painted = new(4, 0, 60, 64), Uv = new(0.5f, 0.5f, 0.8f, 0.9f)
    };

    (Image, Corners) Make(float width, float height, Vector4 border = default)
    {
        var image = stage.Box<Image>("Image", 0, 0, width, height);
        var corners = image.Owner.Add<Corners>();
        image.Sprite = Picture(border);
        return (image, corners);
    }

    sealed class FaultyImage : Image
    {
        protected override void BuildMesh(MeshBuffer b) => throw new InvalidOperationException("no mesh");
    }

    [Theory]
    [InlineData(5.397f, 0)]
    [InlineData(5.39f, 1)]
    public void A_picture_that_only_touches_the_view_is_not_drawn(float leftEdge, int drawn)
    {
        var eye = new SceneObject("Eye").Add<Camera>();
        (eye.OrthographicSize, eye.Transform.Position) = (9.6f, new(0, 0, -10));
        var picture = new SceneObject("Beside").Add<SpriteRenderer>();
        (picture.Sprite, picture.Size) = (Sprite.White, new(2));
        picture.Transform.Position = new(leftEdge + 1, 0, 0);
        Assert.Equal(drawn, DrawList.Capture().Count);
    }

    [Fact]
    public void A_graphic_that_cannot_be_drawn_does_not_affect_the_others()
    {
        var mask = stage.Box<RectMask>("Mask", 0, 0, 100, 100);
        var group = stage.Box<CanvasGroup>("Group", 0, 0, 100, 100, mask.Rect);
        stage.Box<FaultyImage>("Faulty", 0, 0, 50, 50, group.Rect);
        stage.Box<Image>("Beside", 0, 0, 50, 50, group.Rect);
        stage.Box<Image>("Outside", 0, 0, 300, 300);

        Assert.Equal([50, 300], DrawList.Capture().Select(d => d.Bounds.Width));
        Assert.Null(DrawList.Capture()[^1].Clip);
        stage.Fault = "no mesh";
    }

    [Theory]
    [InlineData(FillMethod.Horizontal, 0, 0.3f, 0.3f)]
    [InlineData(FillMethod.Vertical, 1, 0.6f, 0.6f)]
    [InlineData(FillMethod.Radial, 0, 0.125f, 0.125f)]
    [InlineData(FillMethod.Radial, 2, 0.875f, 0.875f)]
    [InlineData(FillMethod.Radial, 1, 0, 0)]
    [InlineData(FillMethod.Radial, 1, 1, 1)]
    public void A_filled_image_shows_only_the_given_fraction(FillMethod method, int origin, float amount, float part)
    {
        var (image, corners) = Make(640, 640);
        (image.Kind, image.FillMethod, image.FillOrigin, image.FillAmount) = (ImageKind.Filled, method, origin, amount);
        image.Sprite!.Painted = new(0, 0, 64, 64);
        DrawList.Capture();
        Assert.Equal(640 * 640 * part, corners.Area, 1.0);
        image.Sprite = null;
        DrawList.Capture();
        Assert.Equal(640 * 640 * part, corners.Area, 1.0);
    }

    [Fact]
    public void Borders_keep_their_size_and_empty_margins_stay_empty()
    {
        var (image, corners) = Make(200, 100, new(16, 16, 16, 16));
        (image.Kind, image.BorderScale) = (ImageKind.Sliced, 0.5f);
        DrawList.Capture();
        var places = corners.Mesh.Vertices.Select(v => v.Position.X).Distinct().Order();
        // 4 of 16 pixels of the left border are empty, and all borders are drawn at half their size.
        Assert.Equal([-98, -92, 92, 100], places);
        var left = corners.Mesh.Vertices.MinBy(v => v.Position.X - v.Position.Y);
        Assert.Equal(new(0.5f, 0.5f), left.Uv);

        image.Kind = ImageKind.Simple;
        image.PreserveAspect = true;
        DrawList.Capture();
        Assert.Equal(new RectF(-50 + 100 * 4 / 64f, -50, 100 * 60 / 64f, 100), corners.Mesh.Bounds);
        image.SetNativeSize();
        Assert.Equal(new(64), image.Rect.Size);
    }

    [Fact]
    public void A_gradient_has_the_colours_of_its_keys_at_their_positions()
    {
        var image = stage.Box<Image>("Image", 0, 0, 100, 100);
        var gradient = image.Owner.Add<GradientEffect>();
        gradient.Angle = 90;
        gradient.ColorKeys = [new() { Time = 0, Color = Color.Red }, new() { Time = 0.25f, Color = Color.Green }, new() { Time = 1, Color = Color.Blue }];
        gradient.AlphaKeys = [new() { Time = 0.5f, Alpha = 1 }, new() { Time = 1, Alpha = 0 }];
        var corners = image.Owner.Add<Corners>();
        gradient.MarkDirty();
        DrawList.Capture();

        Assert.Equal(100 * 100, corners.Area, 0.1);
        foreach (var v in corners.Mesh.Vertices)
            Assert.Equal(
                MathF.Round(v.Position.Y) switch { -50 => Color.Red, -25 => Color.Green, 0 => Color.Lerp(Color.Green, Color.Blue, 1 / 3f), _ => Color.Blue.WithAlpha(0) },
                v.Color, Near);
    }

    static readonly IEqualityComparer<Color> Near = EqualityComparer<Color>.Create((a, b) =>
        MathF.Abs(a.R - b.R) + MathF.Abs(a.G - b.G) + MathF.Abs(a.B - b.B) + MathF.Abs(a.A - b.A) < 1e-3f);

    [Fact]
    public void A_mesh_is_only_rebuilt_after_a_change_and_never_while_hidden()
    {
        var counter = stage.Box<Counting>("Counting", 0, 0, 100, 100);
        var group = stage.Canvas.Owner.Add<CanvasGroup>();
        for (int i = 0; i < 3; i++)
        {
            counter.Rect.AnchoredPosition += Vector2.One;
            counter.Color = new(1, 1, i);
            Assert.Single(DrawList.Capture());
        }
        Assert.Equal(1, counter.Built);
        counter.Rect.SizeDelta += Vector2.One;
        group.Alpha = 0;
        Assert.Empty(DrawList.Capture());
        Assert.Equal(1, counter.Built);
        group.Alpha = 0.5f;
        Assert.Equal(0.5f, Assert.Single(DrawList.Capture()).Color.A);
        Assert.Equal(2, counter.Built);
    }

    sealed class Counting : Graphic
    {
        public int Built;

        protected override void BuildMesh(MeshBuffer b)
        {
            Built++;
            base.BuildMesh(b);
        }
    }
}
