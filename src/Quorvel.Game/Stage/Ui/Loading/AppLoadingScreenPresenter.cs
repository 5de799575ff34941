using Quorvel.Application;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Covers everything from the first frame until the game can be played, across all scene changes.</summary>
public sealed class AppLoadingScreenPresenter : Component
{
    const float FadeOutSeconds = 0.25f;

    static AppLoadingScreenPresenter? instance;

    [Authored] Canvas rootCanvas = null!;
    [Authored(From = Search.Self)] CanvasGroup canvasGroup = null!;
    [Authored] SplashScreen appSplashScreenView = null!;
    [Authored] GameLoadingScreenView gameLoadingScreenView = null!;

    public SplashScreen AppSplashScreenView => appSplashScreenView;
    public GameLoadingScreenView GameLoadingScreen => gameLoadingScreenView;

    protected override void OnCreated()
    {
        if (instance.IsAlive())
        {
            Destroy(Owner);
            return;
        }
        instance = this;
        Owner.KeepAcrossScenes();
        rootCanvas.SortingOrder = UiServiceSettings.Default.BaseSortingOrderOf(UiLayers.Background);

        // Skip the splash screen after a reload.
        if (AppStateHolder.State != InitializationState.None)
        {
            gameLoadingScreenView.Show();
            return;
        }
        appSplashScreenView.OnSplashScreenFinished += ShowLoadingScreen;
        appSplashScreenView.Show();
    }

    void ShowLoadingScreen()
    {
        appSplashScreenView.OnSplashScreenFinished -= ShowLoadingScreen;
        gameLoadingScreenView.Show();
    }

    /// <summary>Fades out the screen, and lets touches through immediately.</summary>
    public void UnloadScreens()
    {
        canvasGroup.BlocksRaycasts = false;
        canvasGroup.TweenAlpha(0, FadeOutSeconds).Unscaled().OnComplete(() => Destroy(Owner));
    }

    protected override void OnDestroyed()
    {
        if (instance == this)
            instance = null;
    }
}
