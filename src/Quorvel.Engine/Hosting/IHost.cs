using System.Numerics;

namespace Quorvel.Engine;

/// <summary>The only door to the machine.</summary>
public interface IHost
{
    /// <summary>Opens window, GPU and sound. Everything below works only from then on.</summary>
    void Open(EngineOptions options) { }

    FrameInput Poll();

    /// <summary>
    /// Shows the frame and waits until the next one is due. What is touched meanwhile comes with the next <see cref="Poll"/>.
    /// </summary>
    void EndFrame(int framesPerSecond) { }

    /// <summary>The last thing the engine does: all textures and sounds are gone after it.</summary>
    void Close() { }

    /// <summary>Where progress lies when the options name no other place.</summary>
    string DataPath { get; }

    /// <summary>A clock that never jumps and runs inside a frame too; only a host without a window lets it stand between steps.</summary>
    double Seconds => (double)System.Diagnostics.Stopwatch.GetTimestamp() / System.Diagnostics.Stopwatch.Frequency;

    /// <summary>The device clock that the game reads.</summary>
    DateTime UtcNow { get; }

    IGpu? Gpu { get; }
    IAudioOut? Audio { get; }
    IFontMetrics Fonts { get; }
    IClipboard Clipboard { get; }
    void OpenUrl(string absoluteUrl);
    SystemInfo Info { get; }
}

public enum InputKind
{
    FingerDown, FingerMove, FingerUp, Wheel, Character, Key, Back,
    FocusGained, FocusLost, Minimized, Restored, CloseRequested, LowMemory, AudioDeviceChanged
}

/// <summary>One thing that happened at the machine, in the order in which it happened.</summary>
/// <param name="Point">Pixels from the lower-left corner of the play area; the notches of the wheel.</param>
/// <param name="Code">Finger, Unicode letter or <see cref="EditKey"/>.</param>
public readonly record struct InputEvent(InputKind Kind, Vector2 Point = default, int Code = 0, float Pressure = 1);

public enum EditKey { Backspace, Delete, Left, Right, Home, End, Enter, Tab, Copy, Cut, Paste, SelectAll }

/// <summary>What happened since the last poll. The list is reused by the host.</summary>
public readonly record struct FrameInput(float Seconds, IReadOnlyList<InputEvent> Events);

public interface IClipboard { string Text { get; set; } }

public sealed record SystemInfo(string Platform, string OsVersion, string Model, string Manufacturer, string Language, string Country,
    int MemoryMb, int Processors, string Graphics);
