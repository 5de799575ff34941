using System.Numerics;
using Quorvel.Engine;
using SkiaSharp;

namespace Quorvel.Bench;

/// <summary>The same 2,500 textured, tinted and rotated pictures for both sides, from two texture pages.</summary>
static class Quads
{
    public const int Width = 720, Height = 1280, Pages = 2, PageSize = 1024, PictureSize = 64;
    const int Count = 2500, WarmUp = 30, Frames = 100;
    const float TurnPerFrame = 0.01f;

    public readonly record struct Quad(int Page, int Column, int Row, Vector2 At, float Turn, float Red, float Green, float Blue);

    public static readonly Quad[] All = Make();

    /// <summary>The milliseconds per frame of all processors together: software rendering uses all of them, and other programs would distort the elapsed time.</summary>
    /// <param name="frame">Receives the additional rotation of all pictures, as the game wouldn't redraw them otherwise.</param>
    public static double Cost(Action<float> frame)
    {
        for (int i = 0; i < WarmUp; i++) frame(i * TurnPerFrame);
        var before = Environment.CpuUsage.TotalTime;
        for (int i = 0; i < Frames; i++) frame(i * TurnPerFrame);
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames;
    }

    /// <summary>Draws round pictures with a soft edge.</summary>
    public static byte[] Paint()
    {
        using var bitmap = new SKBitmap(new SKImageInfo(PageSize, PageSize, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear(SKColors.Transparent);
        for (int y = 0; y < PageSize; y += PictureSize)
            for (int x = 0; x < PageSize; x += PictureSize)
            {
                paint.Color = SKColor.FromHsl((x + y) % 360, 80, 60);
                canvas.DrawCircle(x + PictureSize / 2f, y + PictureSize / 2f, PictureSize / 2f - 2, paint);
            }
        canvas.Flush();
        return bitmap.GetPixelSpan().ToArray();
    }

    static Quad[] Make()
    {
        var random = new Random(1);
        var quads = new Quad[Count];
        for (int i = 0; i < Count; i++)
            quads[i] = new(i * Pages / Count, random.Next(PageSize / PictureSize), random.Next(PageSize / PictureSize),
                new(random.Next(Width), random.Next(Height)), random.NextSingle() * MathF.Tau, random.NextSingle(), random.NextSingle(), 1);
        return quads;
    }
}

static class QuadsOfTheGame
{
    public static double Measure()
    {
        var host = new WindowHost();
        string data = Directory.CreateTempSubdirectory("quorvel-bench-").FullName;
        GameLoop.Start(host, new() { Assets = data, DataPath = data, ScreenSize = (Quads.Width, Quads.Height), FirstScene = "" });
        byte[] pixels = Quads.Paint();
        var pages = new Texture[Quads.Pages];
        for (int i = 0; i < pages.Length; i++)
        {
            pages[i] = new(Quads.PageSize, Quads.PageSize, TextureUse.Page);
            pages[i].Write(new(0, 0, Quads.PageSize, Quads.PageSize), pixels);
        }
        var sprites = Array.ConvertAll(Quads.All, q => new Sprite
        {
            Name = "",
            Texture = pages[q.Page],
            Size = new(Quads.PictureSize),
            PixelsPerUnit = 1,
            Painted = new(0, 0, Quads.PictureSize, Quads.PictureSize),
            Uv = new Vector4(q.Column, q.Row, q.Column + 1, q.Row + 1) * Quads.PictureSize / Quads.PageSize
        });

        var list = new DrawList();
        var screen = new RectF(0, 0, Quads.Width, Quads.Height);
        double time = Quads.Cost(turned =>
        {
            host.Poll();
            list.Clear();
            list.BeginPass(screen);
            list.SetView(Matrix4x4.Identity, screen);
            for (int i = 0; i < sprites.Length; i++)
            {
                ref readonly var q = ref Quads.All[i];
                var place = Matrix4x4.CreateRotationZ(q.Turn + turned);
                place.Translation = new(q.At, 0);
                list.Add(sprites[i], place, new(q.Red, q.Green, q.Blue));
            }
            list.EndPass(null, Color.Black);
            host.Gpu!.Draw(list);
            host.EndFrame(int.MaxValue);
        });
        GameLoop.Shutdown();
        Directory.Delete(data, true);
        return time;
    }
}
