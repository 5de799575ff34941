using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Debug;

/// <summary>A choice among many values, which can be filtered by words separated by commas.</summary>
public sealed class ServerCheatSearchableDropdown : Component
{
    [Authored] Dropdown dropdown = null!;
    [Authored] SceneObject searchFieldOverlay = null!;
    [Authored] InputField searchField = null!;

    CheatParam cheatParam = null!;
    Dictionary<string, string> parameters = null!;
    string filterKey = "", selectedKey = "";

    protected override void OnCreated()
    {
        dropdown.OnValueChanged.Add(Select);
        searchField.OnValueChanged.Add(text => Prefs.Set(filterKey, text));
    }

    public void Init(string cheatName, CheatParam parameter, Dictionary<string, string> values)
    {
        (cheatParam, parameters) = (parameter, values);
        filterKey = $"ServerCheatSearchableDropdown.SearchFilter[{cheatName}.{parameter.Id}]";
        selectedKey = $"ServerCheatSearchableDropdown.SelectedValue[{cheatName}.{parameter.Id}]";
        searchFieldOverlay.SetActive(false);
        UpdateDropDownOptions();
        searchField.SetWithoutNotify(Prefs.GetText(filterKey));
    }

    void UpdateDropDownOptions()
    {
        string filter = Prefs.GetText(filterKey);
        string[] parts = filter.Split(',', StringSplitOptions.TrimEntries);
        List<string> options = [.. cheatParam.PossibleValues!.Where(
            value => filter.Length == 0 || parts.Any(part => value.Contains(part, StringComparison.InvariantCultureIgnoreCase)))];
        int index = options.IndexOf(Prefs.GetText(selectedKey));
        if (index < 0)
            index = Math.Max(0, options.IndexOf(cheatParam.DefaultValue ?? ""));

        // Emptied first, so that the listener doesn't take the new index for a choice.
        dropdown.Options = [];
        dropdown.Value = index;
        dropdown.Options = options;
        dropdown.RefreshDisplay();
        if (options.Count > 0)
            parameters[cheatParam.Id] = options[index];
    }

    void Select(int index)
    {
        if (index >= dropdown.Options.Count)
            return;
        string value = dropdown.Options[index];
        parameters[cheatParam.Id] = value;
        Prefs.Set(selectedKey, value);
    }

    [AuthoredAction] public void OpenSearch() => searchFieldOverlay.SetActive(true);

    [AuthoredAction]
    public void CloseSearch()
    {
        searchFieldOverlay.SetActive(false);
        UpdateDropDownOptions();
    }
}
