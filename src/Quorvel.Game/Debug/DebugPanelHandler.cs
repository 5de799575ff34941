using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Debug;

/// <summary>Reloads the menus at every start of the game, and adds information about the device.</summary>
sealed class DebugPanelHandler(IMessageHubService messageHub, DebugPanel panel) : IInitializable, IDisposable
{
    const string DeviceCultureInfoCategory = "Device Culture Info", GdDataCategory = "GD Data";

    public void Initialize()
    {
        panel.Root.OnLoaded();

        panel.SystemInfo[DeviceCultureInfoCategory] =
        [
            new("CultureInfo CurrentCulture", () => CultureInfo.CurrentCulture, IsPrivate: true),
            new("CultureInfo CurrentUICulture", () => CultureInfo.CurrentUICulture, IsPrivate: true),
            new("Device Language", () => App.Info.Language, IsPrivate: true),
            new("Device Region", () => App.Info.Country, IsPrivate: true),
        ];
        messageHub.Subscribe<GameDesignMessages.GameDesignDefinitionUpdated>(_ => panel.SystemInfo.Remove(GdDataCategory), this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);
}
