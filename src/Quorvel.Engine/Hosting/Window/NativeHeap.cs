using System.Runtime.InteropServices;

namespace Quorvel.Engine;

/// <summary>The memory of libraries that are no .NET.</summary>
static partial class NativeHeap
{
    const int TrimThreshold = -1, MmapThreshold = -3;

    /// <summary>
    /// Pictures are painted by the dozen, on many threads. By itself Linux' C library learns from that to keep such blocks for each thread, and
    /// the game would hold 40 MB for good that it needs only while a place is loaded.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = SetOption(MmapThreshold, 256 << 10);
            _ = SetOption(TrimThreshold, 1 << 20);
        }
        catch (EntryPointNotFoundException) { } // Another C library, with other habits.
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
