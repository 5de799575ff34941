using SkiaSharp;

namespace Quorvel.Engine;

/// <summary>Takes screenshots of the play area.</summary>
public static class ScreenCapture
{
    /// <summary>Returns the drawn frame as PNG, or as JPEG of the given quality; null without a window. Call it at the end of a frame.</summary>
    /// <param name="factor">The picture's size as a multiple of the screen's.</param>
    public static byte[]? Grab(int factor = 1, int? jpegQuality = null)
    {
        if (GameLoop.Host.Gpu?.ReadScreen() is not { } pixels) return null;
        var info = new SKImageInfo(Screen.Width, Screen.Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var data = SKData.CreateCopy(pixels);
        using var whole = SKImage.FromPixels(info, data);
        var (format, quality) = jpegQuality is { } q ? (SKEncodedImageFormat.Jpeg, q) : (SKEncodedImageFormat.Png, 100);
        if (factor <= 1) return whole.Encode(format, quality).ToArray();
        using var bitmap = new SKBitmap(info.WithSize(info.Width * factor, info.Height * factor));
        whole.ScalePixels(bitmap.PeekPixels(), new SKSamplingOptions(SKFilterMode.Linear));
        return bitmap.Encode(format, quality).ToArray();
    }
}
