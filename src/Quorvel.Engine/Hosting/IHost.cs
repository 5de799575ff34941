using System.Numerics;

namespace Quorvel.Engine;

/// <summary>The platform: all access to window, GPU, sound and input goes through it.</summary>
public interface IHost
{
    /// <summary>Opens window, GPU and sound. The other members work only after this.</summary>
    void Open(EngineOptions options) { }

    FrameInput Poll();

    /// <summary>Shows the frame and waits until the next one is due. Input that arrives meanwhile comes with the next <see cref="Poll"/>.</summary>
    void EndFrame(int framesPerSecond) { }

    /// <summary>Called last by the engine; no texture or sound is valid after it.</summary>
    void Close() { }

    /// <summary>The folder for saves, unless the options name another.</summary>
    string DataPath { get; }

    /// <summary>A monotonic clock that also advances during a frame; only a headless host stops it between steps.</summary>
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

/// <summary>An input or window event.</summary>
/// <param name="Point">In pixels from the lower-left corner of the play area; for the wheel, in notches.</param>
/// <param name="Code">A finger, a Unicode character or an <see cref="EditKey"/>.</param>
public readonly record struct InputEvent(InputKind Kind, Vector2 Point = default, int Code = 0, float Pressure = 1);

public enum EditKey { Backspace, Delete, Left, Right, Home, End, Enter, Tab, Copy, Cut, Paste, SelectAll }

/// <summary>The time and the events since the last poll. The host reuses the list.</summary>
public readonly record struct FrameInput(float Seconds, IReadOnlyList<InputEvent> Events);

public interface IClipboard { string Text { get; set; } }

public sealed record SystemInfo(string Platform, string OsVersion, string Model, string Manufacturer, string Language, string Country, int MemoryMb);
