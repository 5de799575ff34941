using System.Reflection;
using Quorvel.Core;

namespace Quorvel.Tests.Application;

public sealed class LoggerSettingsTests : MainScene
{
    /// <summary>Log lines of a tag without settings have no name and can't be switched off.</summary>
    [Fact]
    public void Every_log_tag_has_settings()
    {
        var known = LoggerSettings.LoadOrCreateInstance().CachedTagSettings;
        var missing = new[] { typeof(CoreLogger), typeof(Data.PlayerId), typeof(Simulation.LoggerSimulation), typeof(GameMarker) }
            .SelectMany(one => one.Assembly.GetTypes())
            .Where(type => type.IsEnum && type.Name.Contains("Logger", StringComparison.Ordinal))
            .SelectMany(type => type.GetFields(BindingFlags.Public | BindingFlags.Static).Select(field => field.Name))
            .Where(tag => tag.Contains('_', StringComparison.Ordinal) && !known.ContainsKey(tag));
        Assert.Silent(missing);
    }
}
