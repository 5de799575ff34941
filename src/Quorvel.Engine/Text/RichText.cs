using System.Globalization;

namespace Quorvel.Engine;

[Flags] enum Marks : byte { None = 0, Bold = 1, Italic = 2, Underline = 4, Uppercase = 8 }

/// <summary>The formatting of a run within a text, in addition to the settings of the whole text.</summary>
/// <param name="Size">A factor of the text's size; if negative, a fixed size.</param>
/// <param name="Color">Null for the text's own colour.</param>
record struct Looks(TextStyle Style, float Size, Color? Color, float Alpha, Marks Marks, string? Link, Sprite? Picture, float Gap);

/// <summary>Splits a text with tags into plain characters and formatted runs.</summary>
sealed class RichText
{
    /// <summary>The placeholder for a picture.</summary>
    internal const char PictureMark = '\uFFFC';

    /// <summary>An escaped "&lt;", which never opens a tag.</summary>
    const char PlainBracket = '\uE000';

    readonly List<char> letters = [];
    readonly List<(int End, Looks Looks)> runs = new(1);
    readonly List<(string Tag, Looks Before)> open = [];
    Looks now;

    /// <summary>The text without its tags. Lines end with '\n'.</summary>
    internal ReadOnlySpan<char> Letters => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(letters);

    /// <summary>Runs of equal formatting, each with the index of its end.</summary>
    internal ReadOnlySpan<(int End, Looks Looks)> Runs => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(runs);

    internal static string Escape(string text) => text.Replace('<', PlainBracket);

    internal void Read(ReadOnlySpan<char> text, TextStyle style, bool withTags)
    {
        letters.Clear();
        runs.Clear();
        open.Clear();
        now = new(style, 1, null, 1, Marks.None, null, null, 0);
        while (!text.IsEmpty)
        {
            int length = 0;
            if (text[0] == '<' && withTags && (length = ReadTag(text)) > 0)
            {
                text = text[length..];
                continue;
            }
            if (text[0] == '\r') { text = text[1..]; continue; }
            char c = text[0] == PlainBracket ? '<' : text[0];
            letters.Add((now.Marks & Marks.Uppercase) != 0 ? char.ToUpper(c, CultureInfo.CurrentCulture) : c);
            text = text[1..];
        }
        EndRun();
    }

    void EndRun()
    {
        if (letters.Count == (runs.Count > 0 ? runs[^1].End : 0)) return;
        runs.Add((letters.Count, now));
        now.Gap = 0;
    }

    /// <summary>Applies the tag that starts here and returns its length. Returns 0 if it isn't a valid tag, which is then shown as it is.</summary>
    int ReadTag(ReadOnlySpan<char> text)
    {
        int end = text.IndexOf('>');
        if (end < 2) return 0;
        var tag = text[1..end];
        if (tag[0] == '/') return Close(tag[1..]) ? end + 1 : 0;

        int nameEnd = tag.IndexOfAny('=', ' ');
        var name = nameEnd < 0 ? tag : tag[..nameEnd];
        var value = nameEnd >= 0 && tag[nameEnd] == '=' ? Value(tag[(nameEnd + 1)..]) : default;
        var next = now;
        string key;
        switch (name)
        {
            case "b": (key, next.Marks) = ("b", now.Marks | Marks.Bold); break;
            case "i": (key, next.Marks) = ("i", now.Marks | Marks.Italic); break;
            case "u": (key, next.Marks) = ("u", now.Marks | Marks.Underline); break;
            case "uppercase": (key, next.Marks) = ("uppercase", now.Marks | Marks.Uppercase); break;
            case "color" when Engine.Color.TryParse(value, out var color): (key, next.Color) = ("color", color); break;
            case "alpha" when value is ['#', _, _] && byte.TryParse(value[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out byte alpha):
                (key, next.Alpha) = ("alpha", alpha / 255f);
                break;
            case "size" when value is [.., '%'] && TryNumber(value[..^1], out float percent): (key, next.Size) = ("size", percent / 100); break;
            case "size" when TryNumber(value, out float size): (key, next.Size) = ("size", -size); break;
            case "style" when ProjectSettings.Current.TextStyles.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(value, out var style):
                (key, next.Style, next.Color) = ("style", style, style.Color ?? now.Color);
                break;
            case "link": (key, next.Link) = ("link", value.ToString()); break;
            case "space" when value.EndsWith("em") && TryNumber(value[..^2], out float gap):
                EndRun();
                now.Gap = gap;
                return end + 1;
            case "br":
                letters.Add('\n');
                return end + 1;
            case "sprite":
                AddPicture(value, tag);
                return end + 1;
            default: return 0;
        }
        EndRun();
        open.Add((key, now));
        now = next with { Gap = now.Gap };
        return end + 1;
    }

    bool Close(ReadOnlySpan<char> name)
    {
        int i = open.Count - 1;
        while (i >= 0 && !name.SequenceEqual(open[i].Tag)) i--;
        if (i < 0) return false;
        EndRun();
        var (tag, before) = open[i];
        open.RemoveAt(i);
        // Reverts only what this tag has changed, since others may still be open.
        switch (tag)
        {
            case "color": now.Color = before.Color; break;
            case "alpha": now.Alpha = before.Alpha; break;
            case "size": now.Size = before.Size; break;
            case "style":
                if (now.Style.Color is not null) now.Color = before.Color;
                now.Style = before.Style;
                break;
            case "link": now.Link = before.Link; break;
            default:
                var mark = tag switch { "b" => Marks.Bold, "i" => Marks.Italic, "u" => Marks.Underline, _ => Marks.Uppercase };
                now.Marks = now.Marks & ~mark | before.Marks & mark;
                break;
        }
        return true;
    }

    void AddPicture(ReadOnlySpan<char> sheet, ReadOnlySpan<char> tag)
    {
        int at = tag.IndexOf(" name=");
        string name = at < 0 ? "" : Value(tag[(at + 6)..]).ToString();
        EndRun();
        letters.Add(PictureMark);
        runs.Add((letters.Count, now with { Picture = AssetSystem.FindPicture(sheet.ToString(), name) }));
        now.Gap = 0;
    }

    /// <summary>The text in quotes, or up to the next space.</summary>
    static ReadOnlySpan<char> Value(ReadOnlySpan<char> text)
    {
        if (text is ['"', .. var quoted]) return quoted.IndexOf('"') is >= 0 and var q ? quoted[..q] : quoted;
        return text.IndexOf(' ') is >= 0 and var blank ? text[..blank] : text;
    }

    static bool TryNumber(ReadOnlySpan<char> text, out float value) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
