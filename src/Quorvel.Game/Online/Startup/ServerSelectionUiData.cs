using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Online;

public sealed record ServerSelectionUiData(List<ServerInfo> ServerData) : IUiData<ServerSelectionUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.ServerSelectionPopup;
    public static ServerSelectionUiData Sample => new([.. ServerConfig.ServerList.Values]);
}

/// <param name="MasterUrl">Empty if the game is to choose.</param>
public sealed record ServerSelectionResultMessage(bool UseLiveSelection, string MasterUrl = "") : IMessage;
