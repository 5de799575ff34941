using System.Runtime.InteropServices;

namespace Quorvel.Engine;

/// <summary>The memory allocated by native libraries.</summary>
static partial class NativeHeap
{
    const int TrimThreshold = -1, MmapThreshold = -3;

    /// <summary>
    /// Pictures are rasterised on many threads. By default, Linux' C library adapts to that by keeping large blocks for each thread, and the game
    /// would permanently hold 40 MB that it only needs while a scene loads. Setting the thresholds turns this off.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = SetOption(MmapThreshold, 256 << 10);
            _ = SetOption(TrimThreshold, 1 << 20);
        }
        catch (EntryPointNotFoundException) { } // Another C library, which doesn't do this.
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
