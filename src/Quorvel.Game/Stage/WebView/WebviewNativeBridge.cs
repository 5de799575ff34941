using Quorvel.Engine;

namespace Quorvel.WebView;

/// <summary>What the game hears of its page.</summary>
public interface IWebviewGameCallbacks
{
    void OnPageLoadingStarted(string url);
    void OnPageLoadingFinished(string url);
    void OnPageLoadingFailed(string error);
    void OnWebviewClosed();
}

/// <summary>Whatever shows web pages on this system.</summary>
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

/// <summary>What native code calls on the bridge, by name.</summary>
public static class WebviewExposedAPI
{
    public const string
        PageLoadingStarted = nameof(WebviewNativeBridge.Webview_PageLoadingStarted), PageLoadingFinished = nameof(WebviewNativeBridge.Webview_PageLoadingFinished),
        PageLoadingFailed = nameof(WebviewNativeBridge.Webview_PageLoadingFailed), WebViewClosed = nameof(WebviewNativeBridge.Webview_WebViewClosed);
}

/// <summary>Stands between the game and native code: it starts that code with the first page, and takes what it says.</summary>
public sealed class WebviewNativeBridge : Component
{
    IWebviewNativeWrapper? wrapper;

    /// <summary>Settings count when the first page opens; later ones come too late.</summary>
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
