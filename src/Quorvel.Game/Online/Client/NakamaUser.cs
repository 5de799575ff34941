using System.Globalization;
using Nakama;

namespace Quorvel.Online;

/// <summary>The player's account on the game server.</summary>
public sealed record NakamaUser(string Id, string Username)
{
    public string DisplayName { get; private set; } = "";
    public string AvatarUrl { get; init; } = "";
    public string Lang { get; init; } = "";
    public string Location { get; private set; } = "";
    public string Timezone { get; init; } = "";
    public string? MetaData { get; init; }
    public int FriendCount { get; init; }
    public string FacebookId { get; init; } = "";
    public string GoogleId { get; init; } = "";
    public string AppleGameCenterId { get; init; } = "";
    public string SteamId { get; init; } = "";
    public DateTime CreateTime { get; init; }
    public DateTime UpdateTime { get; private set; }
    public bool IsOnline { get; init; }

    /// <exception cref="FormatException">The server sent a time in an unexpected format.</exception>
    public static NakamaUser Of(IApiUser user) => new(user.Id, user.Username)
    {
        DisplayName = user.DisplayName,
        AvatarUrl = user.AvatarUrl,
        Lang = user.LangTag,
        Location = user.Location,
        Timezone = user.Timezone,
        FriendCount = user.EdgeCount,
        FacebookId = user.FacebookId,
        GoogleId = user.GoogleId,
        AppleGameCenterId = user.GamecenterId,
        SteamId = user.SteamId,
        CreateTime = DateTimeHelper.Parse(user.CreateTime),
        UpdateTime = DateTimeHelper.Parse(user.UpdateTime),
        IsOnline = user.Online,
    };

    public void ChangeDisplayName(string newName) => (DisplayName, UpdateTime) = (newName, DateTime.UtcNow);
    public void ChangeLocation(string location) => (Location, UpdateTime) = (location, DateTime.UtcNow);
}

/// <summary>Parses the times of the game server, which have a single format. The results are in local time.</summary>
public static class DateTimeHelper
{
    public const string ISO8601_FORMAT = "yyyy'-'MM'-'dd'T'HH':'mm':'ss'Z'";

    public static DateTime Parse(string text) =>
        DateTime.ParseExact(text, ISO8601_FORMAT, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal);

    public static bool TryParse(string? text, out DateTime dateTime) =>
        DateTime.TryParseExact(text, ISO8601_FORMAT, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out dateTime);

    public static DateTime? ParseNullable(string? text) => TryParse(text, out var dateTime) ? dateTime : null;
}
