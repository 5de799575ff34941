using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.WebView;

/// <summary>Shows a web page over a part of the screen.</summary>
public interface IWebviewService
{
    IWebviewGameCallbacks? WebviewGameCallbacks { get; set; }
    void SetRegexToIgnoreErrors(string regexToIgnoreErrors);
    void SetIgnoreErrorsAfterClosing(bool ignoreErrorsAfterClosing);
    void SetKeysToCloseWebView(IReadOnlyList<string> keys);

    /// <param name="screenRect">In pixels, from the upper left corner.</param>
    void OpenWebview(string url, RectF screenRect, bool visible);
    void OpenWebview(string url, RectTransform element, bool visible);
    void OpenWebviewWithCloseButton(string url, RectF screenRect, RectF buttonRect, string buttonText, Color buttonBgColor, Color buttonTextColor, bool visible);
    void OpenWebviewWithCloseButton(
        string url, RectTransform element, RectTransform button, string buttonText, Color buttonBgColor, Color buttonTextColor, bool visible);
    void CloseWebview();
    void SetVisibility(bool visible);
    bool IsVisible { get; }
}

sealed class WebviewService : IWebviewService
{
    const string RootName = "OrraCore", ListenerName = "WebView";

    readonly WebviewNativeBridge bridge;
    bool wasVisibleBeforePause;

    public WebviewService()
    {
        var root = Scenes.FindActive($"/{RootName}") ?? new SceneObject(RootName);
        root.KeepAcrossScenes();
        EngineObject.Destroy(Scenes.FindActive($"/{RootName}/{ListenerName}"));
        var listener = new SceneObject(ListenerName);
        listener.Transform.SetParent(root.Transform);
        bridge = listener.Add<WebviewNativeBridge>();
        listener.Add<WebviewEngineEvents>().Paused += OnPaused;
    }

    public IWebviewGameCallbacks? WebviewGameCallbacks { get => bridge.WebviewGameCallbacks; set => bridge.WebviewGameCallbacks = value; }
    public bool IsVisible => bridge.IsVisible;

    public void SetRegexToIgnoreErrors(string regexToIgnoreErrors) => bridge.RegexToIgnoreErrors = regexToIgnoreErrors;
    public void SetIgnoreErrorsAfterClosing(bool ignoreErrorsAfterClosing) => bridge.IgnoreErrorsAfterClosing = ignoreErrorsAfterClosing;
    public void SetKeysToCloseWebView(IReadOnlyList<string> keys) => bridge.KeysToCloseWebView = new(keys);

    public void OpenWebview(string url, RectF screenRect, bool visible) => bridge.OpenPage(new(url, RectVO.Of(screenRect), null, null, null, null, visible));
    public void OpenWebview(string url, RectTransform element, bool visible) => OpenWebview(url, GetUiElementScreenRect(element), visible);

    public void OpenWebviewWithCloseButton(
        string url, RectF screenRect, RectF buttonRect, string buttonText, Color buttonBgColor, Color buttonTextColor, bool visible) =>
        bridge.OpenPage(new(
            url, RectVO.Of(screenRect), RectVO.Of(buttonRect), ColorVO.Of(buttonBgColor), ColorVO.Of(buttonTextColor), buttonText, visible));

    public void OpenWebviewWithCloseButton(
        string url, RectTransform element, RectTransform button, string buttonText, Color buttonBgColor, Color buttonTextColor, bool visible) =>
        OpenWebviewWithCloseButton(
            url, GetUiElementScreenRect(element), GetUiElementScreenRect(button), buttonText, buttonBgColor, buttonTextColor, visible);

    public void CloseWebview() => bridge.Close();
    public void SetVisibility(bool visible) => bridge.SetVisible(visible);

    /// <summary>Converts the rectangle: screen coordinates start at the bottom, those of the web view at the top.</summary>
    static RectF GetUiElementScreenRect(RectTransform element)
    {
        var rect = VignetteBackgroundPanelPresenter.GetScreenRectForRect(element);
        return rect with { Y = Screen.Height - rect.YMax };
    }

    /// <summary>Shows the page again on resume, because some systems hide it when the game is paused and leave it hidden.</summary>
    void OnPaused(bool isPaused)
    {
        if (!isPaused && wasVisibleBeforePause)
            bridge.SetVisible(true);
        wasVisibleBeforePause = isPaused && bridge.IsVisible;
    }
}

sealed class WebviewEngineEvents : Component
{
    internal event Action<bool>? Paused;

    protected override void OnAppPause(bool paused) => Paused?.Invoke(paused);
}

/// <summary>For games that show web pages. Not in use so far.</summary>
public sealed class WebViewInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<IWebviewService>().FromInstance(new WebviewService());
}
