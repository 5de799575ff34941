using Quorvel.Engine;

namespace Quorvel.WebView;

/// <summary>Notifies the game of events in the web view.</summary>
public interface IWebviewGameCallbacks
{
    void OnPageLoadingStarted(string url);
    void OnPageLoadingFinished(string url);
    void OnPageLoadingFailed(string error);
    void OnWebviewClosed();
}

/// <summary>The platform's implementation of the web view.</summary>
public interface IWebviewNativeWrapper
{
    void SetListener(WebviewNativeBridge listener);
    void SetRegexToIgnoreErrors(string regexToIgnoreErrors);
    void SetKeysToCloseWebView(KeyList keys);
    void SetIgnoreErrorsAfterClosing(bool ignoreErrorsAfterClosing);
    void OpenPage(PageVO page);
    void Close();
    void SetVisible(bool visible);
}

/// <summary>The names of the bridge's methods that native code calls.</summary>
public static class WebviewExposedAPI
{
    public const string
        PageLoadingStarted = nameof(WebviewNativeBridge.Webview_PageLoadingStarted), PageLoadingFinished = nameof(WebviewNativeBridge.Webview_PageLoadingFinished),
        PageLoadingFailed = nameof(WebviewNativeBridge.Webview_PageLoadingFailed), WebViewClosed = nameof(WebviewNativeBridge.Webview_WebViewClosed);
}

/// <summary>Connects the game with the native web view. Starts the native code with the first page, and receives its callbacks.</summary>
public sealed class WebviewNativeBridge : Component
{
    IWebviewNativeWrapper? wrapper;

    /// <summary>Applied when the first page is opened, like all settings. Later changes have no effect.</summary>
    public string? RegexToIgnoreErrors { private get; set; }
    public bool IgnoreErrorsAfterClosing { private get; set; }
    public KeyList? KeysToCloseWebView { private get; set; }

    public IWebviewGameCallbacks? WebviewGameCallbacks { get; set; }
    public bool IsVisible { get; private set; }

    IWebviewNativeWrapper Wrapper => wrapper ?? Start(new WebviewNativeWrapperBrowser());

    public void InitWithParameters(IWebviewNativeWrapper other, IWebviewGameCallbacks? callbacks)
    {
        WebviewGameCallbacks = callbacks;
        Start(other);
    }

    public void OpenPage(PageVO page)
    {
        var target = Wrapper;
        IsVisible = page.Visible;
        target.OpenPage(page);
    }

    public void Close()
    {
        var target = Wrapper;
        IsVisible = false;
        target.Close();
    }

    public void SetVisible(bool visible)
    {
        var target = Wrapper;
        IsVisible = visible;
        target.SetVisible(visible);
    }

    public void Webview_PageLoadingStarted(string url) => WebviewGameCallbacks?.OnPageLoadingStarted(url);
    public void Webview_PageLoadingFinished(string url) => WebviewGameCallbacks?.OnPageLoadingFinished(url);
    public void Webview_PageLoadingFailed(string error) => WebviewGameCallbacks?.OnPageLoadingFailed(error);

    public void Webview_WebViewClosed()
    {
        IsVisible = false;
        WebviewGameCallbacks?.OnWebviewClosed();
    }

    IWebviewNativeWrapper Start(IWebviewNativeWrapper started)
    {
        wrapper = started;
        started.SetListener(this);
        started.SetIgnoreErrorsAfterClosing(IgnoreErrorsAfterClosing);
        if (KeysToCloseWebView is { } keys)
            started.SetKeysToCloseWebView(keys);
        if (RegexToIgnoreErrors is { } regex)
            started.SetRegexToIgnoreErrors(regex);
        return started;
    }
}
