using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorvel.Engine;

/// <summary>
/// Detects clicks that the window library misses: if press and release fall between two polls, it reports neither.
/// A second connection to the X server counts raw presses; without an X server, there are none.
/// </summary>
sealed unsafe partial class X11Clicks
{
    const string X = "libX11.so.6", Xi = "libXi.so.6";
    const int GenericEvent = 35, RawButtonPress = 15, LeftButton = 1, MasterPointer = 1;

    struct EventMask { public int Device, Length; public byte* Bits; }

    [LibraryImport(X)] private static partial nint XOpenDisplay(byte* name);
    [LibraryImport(X)] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport(X)] private static partial int XPending(nint display);
    [LibraryImport(X)] private static partial int XNextEvent(nint display, void* e);
    [LibraryImport(X)] private static partial int XGetEventData(nint display, void* e);
    [LibraryImport(X)] private static partial void XFreeEventData(nint display, void* e);
    [LibraryImport(X, StringMarshalling = StringMarshalling.Utf8)] private static partial int XQueryExtension(nint display, string name, out int code, out int a, out int b);
    [LibraryImport(X)] private static partial int XFlush(nint display);
    [LibraryImport(Xi)] private static partial int XISelectEvents(nint display, nint window, ref EventMask mask, int count);
    [LibraryImport(Xi)] private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    static X11Clicks? ofThisProcess;

    readonly nint display;
    readonly int code;
    int presses, seen;
    bool owed;
    readonly bool hasNoServer;

    /// <summary>
    /// Connects once per process and never disconnects: a server restarts when its last client leaves, and can't be reached meanwhile.
    /// Null if there is an X library but no server, as the window library would then end the process.
    /// </summary>
    public static X11Clicks? Connect() => (ofThisProcess ??= new()) is { hasNoServer: false } c ? c : null;

    X11Clicks()
    {
        try
        {
            int major = 2, minor = 2;
            nint x = XOpenDisplay(null);
            hasNoServer = x == 0;
            if (x == 0 || XQueryExtension(x, "XInputExtension", out code, out _, out _) == 0 || XIQueryVersion(x, ref major, ref minor) != 0) return;
            byte* bits = stackalloc byte[4] { 0, 1 << RawButtonPress - 8, 0, 0 };
            var mask = new EventMask { Device = MasterPointer, Length = 4, Bits = bits };
            XISelectEvents(x, XDefaultRootWindow(x), ref mask, 1);
            XFlush(x);
            display = x;
        }
        catch (DllNotFoundException) { }
    }

    /// <summary>Returns whether there was an unreported click at the mouse position. Call it after every poll.</summary>
    public bool Missed()
    {
        byte* e = stackalloc byte[192];
        while (display != 0 && XPending(display) > 0)
        {
            _ = XNextEvent(display, e);
            if (*(int*)e != GenericEvent || *(int*)(e + 32) != code || XGetEventData(display, e) == 0) continue;
            if (*(int*)(e + 36) == RawButtonPress && *(int*)(*(byte**)(e + 48) + 56) == LeftButton) presses++;
            XFreeEventData(display, e);
        }
        if (Raylib.IsMouseButtonPressed(MouseButton.Left)) seen++;
        // Clicks outside the window aren't meant for the game.
        if (!Raylib.IsCursorOnScreen()) seen = presses;
        // The two connections aren't synchronised, so a click counts as missed only if it is still missing after another poll.
        bool more = presses > seen, missed = more && owed;
        if (missed) seen++;
        owed = more && !missed;
        return missed;
    }
}
