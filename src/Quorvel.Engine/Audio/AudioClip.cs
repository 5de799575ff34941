using System.Buffers;
using System.Buffers.Binary;

namespace Quorvel.Engine;

/// <summary>A recorded sound. Long ones are read while they play.</summary>
public sealed class AudioClip
{
    const float LongestInMemory = 10;

    /// <summary>No page of an OGG file is larger.</summary>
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

    /// <summary>What the device made of it at its first play.</summary>
    internal object SoundFor(IAudioOut device) => sound ??= device.Load(File, streamed: Length > LongestInMemory);

    internal void Unload(IAudioOut? device)
    {
        if (sound != null) device?.Unload(sound);
        sound = null;
    }

    /// <summary>The last page says how many samples there are, the first how many make a second.</summary>
    static float LengthOf(string file)
    {
        // Sounds are loaded when they are first heard, in the middle of a battle.
        byte[] rented = ArrayPool<byte>.Shared.Rent(LargestPage);
        try { return LengthOf(file, rented.AsSpan(0, LargestPage)); }
        finally { ArrayPool<byte>.Shared.Return(rented); }
    }

    static float LengthOf(string file, Span<byte> buffer)
    {
        // The buffer is all that is read at once, so the stream needs none of its own.
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
        var head = buffer[..stream.ReadAtLeast(buffer, 64, throwOnEndOfStream: false)];
        int id = head.IndexOf("\u0001vorbis"u8);
        if (!head.StartsWith("OggS"u8) || id < 0) throw new InvalidDataException($"{file} is no OGG Vorbis file.");
        int rate = BinaryPrimitives.ReadInt32LittleEndian(head[(id + 12)..]);

        stream.Seek(-Math.Min(stream.Length, LargestPage), SeekOrigin.End);
        var tail = buffer[..stream.ReadAtLeast(buffer, LargestPage, throwOnEndOfStream: false)];
        long samples = BinaryPrimitives.ReadInt64LittleEndian(tail[(tail.LastIndexOf("OggS"u8) + 6)..]);
        return samples / (float)rate;
    }
}
