using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The loading screen that is shown while the game starts.</summary>
public sealed class GameLoadingScreenView : Component
{
    [Authored] Text loadingInfoText = null!;
    [Authored] Text stepHashText = null!;
    [Authored] Text serverText = null!;
    [Authored] Text accountIdText = null!;
    [Authored] Text versionText = null!;
    [Authored] Text releaseVersionText = null!;
    [Authored] SceneObject loadingIndicator = null!;
    [Authored] SceneObject loadingText = null!;

    protected override void OnCreated()
    {
        foreach (var text in (ReadOnlySpan<Text>)[loadingInfoText, stepHashText, serverText, accountIdText, versionText, releaseVersionText])
            text.Content = "";
        SetLoadingTextVisibility(false);
    }

    public void Show() => Owner.SetActive(true);

    public void SetLoadingTextVisibility(bool visible)
    {
        loadingText.SetActive(visible);
        loadingIndicator.SetActive(visible);
    }

    public void UpdateHint(string hint) => loadingInfoText.Content = hint;

    /// <summary>Shows at which step the start has stopped, for players who contact support.</summary>
    public void UpdateStepHash(string? stepHash) =>
        stepHashText.Content = string.IsNullOrEmpty(stepHash) ? "" : $"{(int)Environment.OSVersion.Platform}#{stepHash}";

    public void UpdateServer(string server) => serverText.Content = server;
    public void UpdateAccountId(string accountId) => accountIdText.Content = accountId;
    public void UpdateVersion(string version) => versionText.Content = version;
    public void UpdateReleaseVersion(string version) => releaseVersionText.Content = version;
}
