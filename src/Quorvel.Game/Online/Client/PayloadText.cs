using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvel.Online;

/// <summary>Describes payloads for the log: shortened, and without credentials.</summary>
static class PayloadText
{
    const int LongestRead = 20_000, LongestShown = 1_000;

    static readonly string[] secrets = ["Token", "Password", "Email", "Signature"];

    public static string Describe(string? json)
    {
        if (string.IsNullOrEmpty(json))
            return "";
        if (json.Length > LongestRead)
            return $"({json.Length} characters)";
        try
        {
            string text = Hide(JToken.Parse(json)).ToString(Formatting.None);
            return text.Length > LongestShown ? text[..LongestShown] + "…" : text;
        }
        catch (JsonException)
        {
            // What can't be parsed can't be searched for secrets either.
            return $"({json.Length} characters that are not valid JSON)";
        }
    }

    static JToken Hide(JToken token)
    {
        foreach (var value in token.SelectTokens("$..*").OfType<JValue>().Where(value => value.Type == JTokenType.String).ToList())
        {
            if (value.Parent is JProperty property && secrets.Any(secret => property.Name.Contains(secret, StringComparison.OrdinalIgnoreCase)))
                value.Value = "***";
            else if (value.Value is string text && text.StartsWith('{'))
                // JSON within the JSON.
                value.Value = Describe(text);
        }
        return token;
    }
}
