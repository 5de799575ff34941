using System.Numerics;
using SkiaSharp;

namespace Quorvel.Engine;

/// <summary>
/// Fills the window from its first frame until a scene draws something, and again when all scenes are gone, so that it is never empty.
/// It is the only picture stored as pixels, because these load fastest.
/// </summary>
static class LoadingPicture
{
    /// <summary>Null if there is no loading picture.</summary>
    static string? file;
    static Task<SKBitmap?> pixels = Task.FromResult<SKBitmap?>(null);
    static Sprite? picture;
    static bool isOver;

    internal static bool IsShown => picture != null;

    /// <summary>Decodes the picture in the background, while the window opens.</summary>
    internal static void Read(string assets)
    {
        file = Path.Combine(assets, "loading.png");
        pixels = Task.Run(Decode);
    }

    static SKBitmap? Decode()
    {
        using var codec = SKCodec.Create(file);
        return codec == null ? null : SKBitmap.Decode(codec, codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Premul));
    }

    /// <summary>Shows the picture before the rest of the engine starts.</summary>
    internal static void Begin(IHost host)
    {
        (picture, isOver) = (null, false);
        if (host.Gpu is not { } gpu) return;
        var frame = new DrawList();
        frame.Clear();
        AddTo(frame);
        if (picture == null) return;
        gpu.Draw(frame);
        host.EndFrame(int.MaxValue);
    }

    /// <summary>Adds the picture to a frame that would otherwise be empty.</summary>
    internal static void AddTo(DrawList frame)
    {
        if (frame.QuadCount > DrawList.OwnQuads)
        {
            if (picture != null) EngineObject.Destroy(picture.Texture);
            (picture, isOver) = (null, true);
            return;
        }
        if (isOver)
        {
            if (file == null || Scenes.Loaded is not [{ Roots.Count: 0 }]) return;
            (pixels, isOver) = (Task.FromResult(Decode()), false);
        }
        if ((picture ??= Load()) is not { } p)
        {
            (file, isOver) = (null, true);
            return;
        }
        var screen = new RectF(0, 0, Screen.Width, Screen.Height);
        float scale = MathF.Max(screen.Width / p.Size.X, screen.Height / p.Size.Y);
        frame.Clear();
        frame.BeginPass(screen);
        frame.SetView(Matrix4x4.Identity, screen);
        frame.Add(p, Matrix4x4.CreateScale(scale) * Matrix4x4.CreateTranslation(screen.Width / 2, screen.Height / 2, 0), Color.White);
        frame.EndPass(null, Color.Black);
    }

    static Sprite? Load()
    {
        using var bitmap = pixels.Result;
        if (bitmap == null) return null;
        var texture = new Texture(bitmap.Width, bitmap.Height, TextureUse.Picture) { Name = "Loading" };
        texture.Write(new(0, 0, bitmap.Width, bitmap.Height), bitmap.GetPixelSpan());
        Vector2 size = new(bitmap.Width, bitmap.Height);
        return new() { Name = texture.Name, Texture = texture, Size = size, PixelsPerUnit = 1, Painted = new(0, 0, size.X, size.Y), Uv = new(0, 0, 1, 1), IsOpaque = true };
    }
}
