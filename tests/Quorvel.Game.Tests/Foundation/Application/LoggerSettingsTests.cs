using System.Reflection;
using Quorvel.Core;

namespace Quorvel.Tests.Application;

public sealed class LoggerSettingsTests : MainScene
{
    /// <summary>A tag without an entry writes lines without a name, which nobody can switch off.</summary>
    [Fact]
    public void Every_tag_of_the_log_has_its_switches()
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
