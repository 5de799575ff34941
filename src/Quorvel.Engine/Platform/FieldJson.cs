using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Quorvel.Engine;

/// <summary>Serialises plain records as JSON: public fields in the order of their declaration, exact numbers, enumerations as numbers, and no type names.</summary>
public static class FieldJson
{
    static readonly JsonSerializerSettings settings = CreateSettings(null);

    static JsonSerializerSettings CreateSettings(Action<string>? onUnknownMember) => new()
    {
        ContractResolver = new Fields(onUnknownMember), Culture = CultureInfo.InvariantCulture, TypeNameHandling = TypeNameHandling.None,
        DateParseHandling = DateParseHandling.None, ObjectCreationHandling = ObjectCreationHandling.Replace
    };

    public static string Write(object value, bool indented = false) =>
        JsonConvert.SerializeObject(value, indented ? Formatting.Indented : Formatting.None, settings);

    /// <summary>Unknown members are skipped; missing ones keep their initial value.</summary>
    public static T? Read<T>(string text) => JsonConvert.DeserializeObject<T>(text, settings);

    /// <summary>For files that outlive versions: members that can't be read are skipped. Only invalid JSON throws.</summary>
    /// <param name="onSkipped">Called for each member that is unknown or has an unsuitable value.</param>
    public static T? Read<T>(string text, Action<string> onSkipped)
    {
        // Parses the whole text first: after a syntax error, members could no longer be told apart.
        var json = Parse(text);
        var serializer = JsonSerializer.Create(CreateSettings(onSkipped));
        serializer.Error += (_, error) =>
        {
            onSkipped(error.ErrorContext.Path);
            error.ErrorContext.Handled = true;
        };
        return json.ToObject<T>(serializer);
    }

    /// <summary>The library's default accepts a text that was cut off between two values.</summary>
    static JToken Parse(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var json = JToken.ReadFrom(reader);
        // Throws if anything follows.
        reader.Read();
        return json;
    }

    sealed class Fields(Action<string>? onUnknownMember) : DefaultContractResolver
    {
        protected override JsonObjectContract CreateObjectContract(Type objectType)
        {
            var contract = base.CreateObjectContract(objectType);
            if (onUnknownMember != null) contract.ExtensionDataSetter = (_, name, _) => onUnknownMember(name);
            return contract;
        }

        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization)
        {
            List<JsonProperty> all = [];
            Stack<Type> line = [];
            for (var t = type; t != null && t != typeof(object); t = t.BaseType) line.Push(t);
            foreach (var f in line.SelectMany(t => t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)))
            {
                if (f.IsInitOnly) continue;
                var p = CreateProperty(f, MemberSerialization.Fields);
                (p.Readable, p.Writable) = (true, true);
                // Null strings are read and written as empty ones.
                if (f.FieldType == typeof(string)) p.ValueProvider = new Text(p.ValueProvider!);
                all.Add(p);
            }
            return all;
        }
    }

    sealed class Text(IValueProvider inner) : IValueProvider
    {
        public object GetValue(object target) => inner.GetValue(target) ?? "";
        public void SetValue(object target, object? value) => inner.SetValue(target, value ?? "");
    }
}
