using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Lets developers choose the server to play on.</summary>
public sealed class ServerSelectionPopupPresenter : UiPresenter<ServerSelectionUiData>
{
    const int ServersPerRow = 5;

    [Authored] RowList serverList = null!;
    [Authored] Toggle showDevLocaToggle = null!;
    [Authored] Toggle skipTutorialToggle = null!;

    /// <summary>Empty while there is no privacy policy.</summary>
    [Authored] string privacyPolicyUrl = "";
    [Authored] DefaultButton privacyPolicyButton = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly ITutorialService tutorials = null!;

    protected override void OnLoaded()
    {
        privacyPolicyButton.Owner.SetActive(privacyPolicyUrl.Length > 0);
        var texts = LocalizationSettings.Instance!.DebugSettings;
        showDevLocaToggle.SetWithoutNotify(texts.ShowLocaFromDevJsont);
        showDevLocaToggle.OnValueChanged.Add(isOn => texts.ShowLocaFromDevJsont = isOn);
        skipTutorialToggle.SetWithoutNotify(tutorials.SkipTutorial);
        skipTutorialToggle.OnValueChanged.Add(isOn => tutorials.SkipTutorial = isOn);
    }

    protected override void OnSetInitialData() => serverList.Show<ServerGroupView, (string Group, ServerInfo[] Servers)>(
        [.. UiData.ServerData.GroupBy(server => server.Group).SelectMany(group => group.Chunk(ServersPerRow).Select(servers => (group.Key, servers)))],
        (row, entry) => row.Show(entry.Group, entry.Servers, OnServerButtonClicked));

    void OnServerButtonClicked(ServerInfo server) => Answer(new(UseLiveSelection: false, server.MasterUrl));

    [AuthoredAction] public void OnContinueClicked() => Answer(new(UseLiveSelection: true));
    [AuthoredAction] public void ShowPrivacyPolicy() => messageHub.Publish(new OpenLinkMessage(privacyPolicyUrl));

    void Answer(ServerSelectionResultMessage result)
    {
        messageHub.Publish(result);
        Close();
    }
}

/// <summary>A row of servers in the same group.</summary>
public sealed class ServerGroupView : Component
{
    [Authored] Text title = null!;
    [Authored] RowList servers = null!;

    public void Show(string group, ServerInfo[] shown, Action<ServerInfo> choose)
    {
        title.Content = group;
        servers.Show<ServerButtonView, ServerInfo>(shown, (row, server) => row.Show(server.ServerName, () => choose(server)));
    }
}

public sealed class ServerButtonView : Component
{
    [Authored] Text label = null!;

    Action? choose;

    public void Show(string name, Action onChosen)
    {
        Owner.Name = name;
        (label.Content, choose) = (name, onChosen);
    }

    [AuthoredAction] public void Choose() => choose?.Invoke();
}
