using System.Buffers;
using System.Buffers.Binary;

namespace Quorvel.Engine;

/// <summary>A recorded sound. Long ones are streamed.</summary>
public sealed class AudioClip
{
    const float LongestInMemory = 10;

    /// <summary>The maximum size of a page in an OGG file.</summary>
    const int LargestPage = 65_307;

    object? sound;

    public AudioClip(string file)
    {
        File = file;
        Name = Path.GetFileNameWithoutExtension(file);
        Length = LengthOf(file);
    }

    public string Name { get; }

    /// <summary>Seconds.</summary>
    public float Length { get; }
    internal string File { get; }

    /// <summary>The device's version of the sound, loaded when it is first played.</summary>
    internal object SoundFor(IAudioOut device) => sound ??= device.Load(File, streamed: Length > LongestInMemory);

    internal void Unload(IAudioOut? device)
    {
        if (sound != null) device?.Unload(sound);
        sound = null;
    }

    /// <summary>The last page contains the number of samples, the first one the sample rate.</summary>
    static float LengthOf(string file)
    {
        // Pooled, because sounds are loaded when they are first played, in the middle of a battle.
        byte[] rented = ArrayPool<byte>.Shared.Rent(LargestPage);
        try { return LengthOf(file, rented.AsSpan(0, LargestPage)); }
        finally { ArrayPool<byte>.Shared.Return(rented); }
    }

    static float LengthOf(string file, Span<byte> buffer)
    {
        // Everything is read directly into the buffer, so the stream needs none of its own.
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
        var head = buffer[..stream.ReadAtLeast(buffer, 64, throwOnEndOfStream: false)];
        int id = head.IndexOf("\u0001vorbis"u8);
        if (!head.StartsWith("OggS"u8) || id < 0) throw new InvalidDataException($"{file} is not an Ogg Vorbis file.");
        int rate = BinaryPrimitives.ReadInt32LittleEndian(head[(id + 12)..]);

        stream.Seek(-Math.Min(stream.Length, LargestPage), SeekOrigin.End);
        var tail = buffer[..stream.ReadAtLeast(buffer, LargestPage, throwOnEndOfStream: false)];
        long samples = BinaryPrimitives.ReadInt64LittleEndian(tail[(tail.LastIndexOf("OggS"u8) + 6)..]);
        return samples / (float)rate;
    }
}
