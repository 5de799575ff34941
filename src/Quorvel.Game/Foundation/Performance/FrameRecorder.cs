using System.Globalization;
using Quorvel.Engine;

namespace Quorvel.Performance;

/// <summary>Saves every frame as an image, for making videos.</summary>
public sealed class FrameRecorder : Component
{
    string directory = "", started = "";
    int frame, resolutionFactor, savedFrameRate;
    int? jpgQuality;

    /// <summary>The pending writes in order, so that a slow disk doesn't block the game.</summary>
    Task writing = Task.CompletedTask;

    /// <param name="jpgQuality">0 to 100, or null for PNG.</param>
    public static FrameRecorder DoCreate(string directory, int resolutionFactor, int frameRate, int? jpgQuality = null)
    {
        Directory.CreateDirectory(directory);
        var owner = new SceneObject(nameof(FrameRecorder));
        owner.KeepAcrossScenes();
        var recorder = owner.Add<FrameRecorder>();
        (recorder.directory, recorder.resolutionFactor, recorder.jpgQuality) = (directory, resolutionFactor, jpgQuality);
        recorder.started = Time.UtcNow.ToLocalTime().ToString("yyyy-MM-dd_HH-mm-ss", CultureInfo.InvariantCulture);
        (recorder.savedFrameRate, App.TargetFrameRate) = (App.TargetFrameRate, frameRate);
        return recorder;
    }

    /// <summary>Stops recording. The returned task completes when all images have been written.</summary>
    public Task DoDestroy()
    {
        App.TargetFrameRate = savedFrameRate;
        Destroy(Owner);
        return writing;
    }

    protected override void OnLateUpdate(float dt) => StartRoutine(Capture());

    IEnumerator<object?> Capture()
    {
        yield return Wait.EndOfFrame;
        if (ScreenCapture.Grab(resolutionFactor, jpgQuality) is { } picture)
            Keep(picture);
    }

    internal void Keep(byte[] picture)
    {
        string path = Path.Combine(directory, $"Frame_{started}_{frame++:D5}.{(jpgQuality is null ? "png" : "jpg")}");
        writing = Write(writing, path, picture);
    }

    static async Task Write(Task before, string path, byte[] picture)
    {
        await before.ConfigureAwait(false);
        try
        {
            await File.WriteAllBytesAsync(path, picture).ConfigureAwait(false);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Diagnostics.Error($"Could not save a frame: {e.Message}");
        }
    }
}
