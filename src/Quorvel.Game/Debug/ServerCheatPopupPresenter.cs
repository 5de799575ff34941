using System.Globalization;
using System.Text.RegularExpressions;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Debug;

public sealed record ServerCheatUiData(IReadOnlyCollection<Cheat> Cheats) : IUiData<ServerCheatUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.ServerCheatPopup;

    public static ServerCheatUiData Sample => new(
    [
        new()
        {
            Name = "feast",
            Description = "Fills the larder.",
            Params =
            {
                ["dish"] = new() { Id = "dish", DefaultValue = "soup", PossibleValues = ["cake", "soup", "bread"] },
                ["amount"] = new() { Id = "amount", DefaultValue = "100" },
            },
        },
        new() { Name = "beam", Description = "Moves a hero.", Params = { ["x"] = new() { Id = "x", DefaultValue = "1" }, ["y"] = new() { Id = "y", DefaultValue = "2" } } },
    ]);
}

/// <summary>Lists the cheats that a game server offers to developers. Everything typed here is restored the next time.</summary>
public sealed class ServerCheatPopupPresenter : UiPresenter<ServerCheatUiData>
{
    const string FilterKey = "ui.servercheats.filter";

    [Authored] RowList cheatList = null!;
    [Authored] InputField searchField = null!;

    [Inject] readonly ICheatService cheats = null!;

    protected override void OnLoaded() => searchField.OnValueChanged.Add(FilterCheats);

    protected override void OnSetInitialData()
    {
        searchField.SetWithoutNotify(Prefs.GetText(FilterKey));
        FilterCheats(searchField.Text);
    }

    void FilterCheats(string regex)
    {
        cheatList.Show<ServerCheatListEntry, Cheat>(
            [.. UiData.Cheats.OrderBy(cheat => cheat.Name[0]).Where(cheat => IsMatch(cheat.Name, regex))], (row, cheat) => row.Init(OnOkClicked, cheat));
        Prefs.Set(FilterKey, regex);
    }

    /// <summary>An expression is often incomplete while it is typed: it then matches nothing.</summary>
    static bool IsMatch(string name, string regex)
    {
        try
        {
            return regex.Length == 0 || Regex.IsMatch(name, regex, RegexOptions.IgnoreCase | RegexOptions.CultureInvariant | RegexOptions.NonBacktracking);
        }
        catch (Exception exception) when (exception is ArgumentException or NotSupportedException)
        {
            return false;
        }
    }

    void OnOkClicked(ServerCheatListEntry entry) =>
        cheats.Execute(entry.Cheat.Name, entry.Parameters.ToDictionary(parameter => parameter.Key, parameter => (object)parameter.Value), onSuccess: null);
}

public sealed partial class ServerCheatListEntry : Component
{
    [Authored] SceneObject pasteCoordinateButton = null!;
    [Authored] Text nameText = null!;
    [Authored] Text description = null!;
    [Authored] RowList parameterRows = null!;

    Action<ServerCheatListEntry>? onClick;
    ServerCheatParam? x, y;

    public Cheat Cheat { get; private set; } = null!;
    public Dictionary<string, string> Parameters { get; } = [];

    public void Init(Action<ServerCheatListEntry> onRun, Cheat cheat)
    {
        (onClick, Cheat, x, y) = (onRun, cheat, null, null);
        Owner.Name = cheat.Name;
        (nameText.Content, description.Content) = (Text.Escape(cheat.Name), Text.Escape(cheat.Description ?? ""));
        Parameters.Clear();
        parameterRows.Show<ServerCheatParam, CheatParam>([.. cheat.Params.Values], (row, parameter) =>
        {
            row.Init(cheat.Name, parameter, Parameters);
            if (parameter.Id == "x")
                x = row;
            else if (parameter.Id == "y")
                y = row;
        });
        pasteCoordinateButton.SetActive(x is not null && y is not null);
    }

    [AuthoredAction] public void Run() => onClick?.Invoke(this);

    /// <summary>Takes two numbers from any text in the clipboard.</summary>
    [AuthoredAction]
    public void OnPasteCoordinateButtonClick()
    {
        var found = TwoNumbers().Match(Clipboard.Text);
        if (!found.Success || !int.TryParse(found.Groups[1].Value, out int first) || !int.TryParse(found.Groups[2].Value, out int second))
            return;
        x!.SetValue(first);
        y!.SetValue(second);
    }

    [GeneratedRegex(@"(\d+)\D*(\d+)")]
    private static partial Regex TwoNumbers();
}

public sealed class ServerCheatParam : Component
{
    [Authored] Text nameText = null!;
    [Authored] InputField input = null!;
    [Authored] SceneObject inputBox = null!;
    [Authored] ServerCheatSearchableDropdown searchableDropdown = null!;

    string key = "", id = "";
    Dictionary<string, string>? parameters;

    protected override void OnCreated() => input.OnValueChanged.Add(Store);

    public void Init(string cheatName, CheatParam parameter, Dictionary<string, string> values)
    {
        nameText.Content = Text.Escape(parameter.Id);
        bool isChoice = parameter.PossibleValues is { Count: > 0 };
        inputBox.SetActive(!isChoice);
        searchableDropdown.Owner.SetActive(isChoice);
        if (isChoice)
        {
            searchableDropdown.Init(cheatName, parameter, values);
            return;
        }

        (key, id, parameters) = ($"ServerCheatParam[{cheatName}.{parameter.Id}]", parameter.Id, values);
        input.SetWithoutNotify(Prefs.Has(key) ? Prefs.GetText(key) : parameter.DefaultValue ?? "");
        values[id] = input.Text;
    }

    public void SetValue(int value) => input.Text = value.ToString(CultureInfo.InvariantCulture);

    void Store(string text)
    {
        if (parameters is null)
            return;
        Prefs.Set(key, text);
        parameters[id] = text;
    }
}
