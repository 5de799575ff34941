using System.Reflection;
using System.Text.RegularExpressions;
using Quorvel.Core;

namespace Quorvel.Tests.Application;

public sealed partial class LoggerSettingsTests : MainScene
{
    /// <summary>Log lines of a tag without settings have no name and can't be switched off.</summary>
    [Fact]
    public void Every_log_tag_has_settings()
    {
        var known = LoggerSettings.LoadOrCreateInstance().CachedTagSettings;
        var missing = new[] { typeof(CoreLogger), typeof(Data.PlayerId), typeof(Simulation.LoggerSimulation), typeof(GameMarker) }
            .SelectMany(one => one.Assembly.GetTypes())
            .Where(type => type.IsEnum)
            .SelectMany(type => type.GetFields(BindingFlags.Public | BindingFlags.Static).Select(field => field.Name))
            .Where(name => LogTagName().IsMatch(name) && !known.ContainsKey(name));
        Assert.Silent(missing);
    }

    /// <summary>Only log tags have names such as Game_Boot.</summary>
    [GeneratedRegex("^[A-Z][a-z].*_")]
    private static partial Regex LogTagName();
}
