using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.WebView;

public enum LoggerWebView
{
    WebView_Native = 0,
    WebView_Engine = 1,
}

/// <summary>Opens pages in the system's browser, because this window cannot embed them, and reports them as closed immediately.</summary>
sealed class WebviewNativeWrapperBrowser : IWebviewNativeWrapper
{
    WebviewNativeBridge listener = null!;

    public void SetListener(WebviewNativeBridge bridge) => listener = bridge;

    public void OpenPage(PageVO page)
    {
        // Addresses may come from a server, so only valid https addresses are opened.
        if (!Uri.TryCreate(page.Url, UriKind.Absolute, out var address) || address.Scheme != Uri.UriSchemeHttps)
        {
            CoreLogger.Error(LoggerWebView.WebView_Native, $"[Webview] Could not open '{page.Url}': it is not an https address.");
            listener.Webview_PageLoadingFailed(page.Url);
            Close();
            return;
        }

        CoreLogger.Log(LoggerWebView.WebView_Native, $"Open url: {address.AbsoluteUri}");
        App.OpenUrl(address.AbsoluteUri);
        listener.Webview_PageLoadingStarted(page.Url);
        listener.Webview_PageLoadingFinished(page.Url);
        Close();
    }

    public void Close() => listener.Webview_WebViewClosed();

    // Not applicable to an external browser.
    public void SetRegexToIgnoreErrors(string regexToIgnoreErrors) { }
    public void SetKeysToCloseWebView(KeyList keys) { }
    public void SetIgnoreErrorsAfterClosing(bool ignoreErrorsAfterClosing) { }
    public void SetVisible(bool visible) { }
}
