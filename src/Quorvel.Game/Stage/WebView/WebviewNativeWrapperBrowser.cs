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
    static readonly LocalLogger log = new(LoggerWebView.WebView_Native);

    WebviewNativeBridge listener = null!;

    public void SetListener(WebviewNativeBridge bridge) => listener = bridge;

    public void OpenPage(PageVO page)
    {
        // Addresses may come from a server, so only valid https addresses are opened.
        if (!Uri.TryCreate(page.Url, UriKind.Absolute, out var address) || address.Scheme != Uri.UriSchemeHttps)
        {
            log.Error($"[Webview] Could not open '{page.Url}': it is not an https address.");
            listener.Webview_PageLoadingFailed(page.Url);
            Close();
            return;
        }

        log.Log($"Open url: {address.AbsoluteUri}");
        App.OpenUrl(address.AbsoluteUri);
        listener.Webview_PageLoadingStarted(page.Url);
        listener.Webview_PageLoadingFinished(page.Url);
        Close();
    }

    public void Close()
    {
        log.Log("CloseWebview");
        listener.Webview_WebViewClosed();
    }

    // Only logged, because an external browser cannot be controlled.
    public void SetRegexToIgnoreErrors(string regexToIgnoreErrors) => log.Log($"SetRegexToIgnoreErrors regexToIgnoreErrors: {regexToIgnoreErrors}");
    public void SetKeysToCloseWebView(KeyList keys) => log.Log($"SetKeysToCloseWebView keyList: {string.Join(", ", keys.Keys)}");
    public void SetIgnoreErrorsAfterClosing(bool ignoreErrorsAfterClosing) => log.Log($"SetIgnoreErrorsAfterClosing: {ignoreErrorsAfterClosing}");
    public void SetVisible(bool visible) => log.Log($"SetVisibility: {visible}");
}
