using System.Runtime.Serialization;

namespace Quorvel.Core;

public sealed class LoggerCategory
{
    public string CategoryName { get; set; } = "";
    public List<TagSettings> TagSettingsEntries { get; } = [];
    internal bool IsStillValid { get; set; } = true;

    /// <summary>Adds a copy of the tag's settings, unless settings for a tag of this name exist.</summary>
    public void AddTag(TagSettings tag)
    {
        if (TagSettingsEntries.Find(entry => entry.TagName == tag.TagName) is { } known)
        {
            known.IsStillValid = true;
            return;
        }

        TagSettingsEntries.Add(new TagSettings
        {
            TagName = tag.TagName,
            CategoryName = CategoryName,
            Color = tag.Color,
            Verbose = tag.Verbose,
            Log = tag.Log,
            Info = tag.Info,
            Warning = tag.Warning,
            Error = tag.Error,
            Exception = tag.Exception,
        });
    }

    public void RemoveInvalids() => TagSettingsEntries.RemoveAll(entry => !entry.IsStillValid);

    public override string ToString() => CategoryName;

    /// <summary>The file names a category once, and doesn't repeat it for each tag.</summary>
    [OnDeserialized]
    void NameEntries(StreamingContext context) => TagSettingsEntries.ForEach(entry => entry.CategoryName = CategoryName);
}
