using Quorvel.Application;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Covers everything from the first picture on, whatever scenes come and go behind it, until the game can be played.</summary>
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

        // After a reload the player knows who we are.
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

    /// <summary>What is behind it can be touched at once.</summary>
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
