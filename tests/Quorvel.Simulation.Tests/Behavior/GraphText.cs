using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Quorvel.Simulation.Tests;

/// <summary>
/// Parses behaviour graphs from a short notation, in which ports are numbers or names:
/// "1 Start; 2 Delay{DelayType Ticks}; 3 Value{Type Integer, ValueInt 4}; 1:0>2:0, 3:12>2:15".
/// The graphs are converted to their stored form first, so every test also covers parsing.
/// </summary>
static partial class GraphText
{
    public static BehaviorModel Parse(string id, string text, bool isPassive = false)
    {
        var nodes = new JArray();
        var links = new JArray();
        foreach (var part in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (Node().Match(part) is { Success: true } node)
                nodes.Add(ParseNode(node));
            else
                links.Merge(new JArray(part.Split(',', StringSplitOptions.TrimEntries).Select(ParseLink)));
        }

        var model = new JObject
        {
            ["behaviorId"] = id,
            ["IsPassive"] = isPassive,
            ["NodeDefinitions"] = nodes,
            ["Links"] = links,
        };
        return BehaviorSerializerSettings.Parse(id, new JArray(model).ToString())[0];
    }

    static JObject ParseNode(Match node)
    {
        var type = typeof(Definition).Assembly.GetType($"Quorvel.Simulation.{node.Groups["class"].Value}Definition", true)!;
        BehaviorSerializerSettings.Settings.SerializationBinder!.BindToName(type, out var assembly, out var name);
        var json = new JObject { ["$type"] = $"{name}, {assembly}", ["Id"] = new JObject { ["value"] = node.Groups["id"].Value } };
        foreach (Match member in Member().Matches(node.Groups["members"].Value))
        {
            var (key, value) = (member.Groups[1].Value, member.Groups[2].Value);
            var isFixed = type.GetProperties().Any(property =>
                property.PropertyType == typeof(Fix64) && property.Name.Equals(key, StringComparison.OrdinalIgnoreCase));
            json[key] = isFixed ? new JObject { ["m_rawValue"] = Fix64.Parse(value).RawValue } : value;
        }

        return json;
    }

    static JObject ParseLink(string link)
    {
        var ports = Link().Match(link);
        Assert.True(ports.Success, $"'{link}' is neither a node nor a link.");
        return new JObject
        {
            ["SourceId"] = new JObject { ["value"] = ports.Groups[1].Value },
            ["SourcePortId"] = (int)Enum.Parse<PortId>(ports.Groups[2].Value),
            ["TargetId"] = new JObject { ["value"] = ports.Groups[3].Value },
            ["TargetPortId"] = (int)Enum.Parse<PortId>(ports.Groups[4].Value),
        };
    }

    [GeneratedRegex(@"^(?<id>\d+) (?<class>\w+)(\{(?<members>.*)\})?$")]
    private static partial Regex Node();

    [GeneratedRegex(@"(\w+) ([^,]+)")]
    private static partial Regex Member();

    [GeneratedRegex(@"^(\d+):(\w+)>(\d+):(\w+)$")]
    private static partial Regex Link();
}
