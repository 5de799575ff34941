using Newtonsoft.Json;
using Quorvel.Engine;
using Quorvel.WebView;

namespace Quorvel.Tests.WebView;

public sealed class WebviewTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start();
    readonly (IWebviewGameCallbacks Service, Calls Calls) heard = Calls.Of<IWebviewGameCallbacks>();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("https://quorvel.example/news?a=b c", "https://quorvel.example/news?a=b%20c")]
    [InlineData("http://quorvel.example/news", null)]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("news", null)]
    public void Only_https_addresses_open_in_the_browser(string address, string? opened)
    {
        var service = new WebviewService { WebviewGameCallbacks = heard.Service };
        service.OpenWebview(address, new RectF(0, 0, 100, 100), visible: true);

        Assert.Equal(opened is null ? [] : [opened], game.OpenedUrls);
        Assert.Equal(
            opened is null ? ["OnPageLoadingFailed", "OnWebviewClosed"] : ["OnPageLoadingStarted", "OnPageLoadingFinished", "OnWebviewClosed"],
            heard.Calls.All.Select(call => call.Name));
        Assert.False(service.IsVisible);
    }

    [Fact]
    public void Native_code_receives_only_the_settings_made_before_the_first_page()
    {
        var native = Calls.Of<IWebviewNativeWrapper>();
        var bridge = new SceneObject("WebView").Add<WebviewNativeBridge>();
        bridge.RegexToIgnoreErrors = "early";
        bridge.InitWithParameters(native.Service, heard.Service);
        bridge.RegexToIgnoreErrors = "late";
        var page = new PageVO("https://quorvel.example", RectVO.Of(new(-0.5f, 3, 100.9f, 50)), null, null, null, null, Visible: true);
        bridge.OpenPage(page);

        Assert.Equal(["SetListener", "SetIgnoreErrorsAfterClosing", "SetRegexToIgnoreErrors", "OpenPage"], native.Calls.All.Select(call => call.Name));
        Assert.Equal("early", native.Calls.All[2].Arguments[0]);
        Assert.Equal(
            """{"url":"https://quorvel.example","webviewRect":{"x":0,"y":3,"width":100,"height":50},"visible":true}""", JsonConvert.SerializeObject(page));

        Assert.True(bridge.IsVisible);
        bridge.Close();
        Assert.False(bridge.IsVisible);
    }
}
