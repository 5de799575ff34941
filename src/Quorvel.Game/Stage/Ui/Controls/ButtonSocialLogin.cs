using System.Collections;
using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

/// <summary>Logs in with a third-party account. Shows the provider's logo and name.</summary>
public sealed class ButtonSocialLogin : DefaultButton
{
    [Authored] Text buttonText = null!;
    [Authored] Image[] buttonIcons = [];

    [Inject] readonly IconFactory icons = null!;

    /// <param name="isConnect">Whether the account is being connected for the first time, rather than used to continue.</param>
    public void UpdateProvider(bool isConnect, string provider)
    {
        buttonText.Content = Loca.GetText(isConnect ? LocaKeys.Base.OptionsPopup.SsoLogin : LocaKeys.Base.OptionsPopup.SsoContinue, [provider]);
        StartRoutine(ShowSign(provider));
    }

    /// <summary>Loads the logos first: the login is often the first view, so nothing else has loaded them yet.</summary>
    IEnumerator ShowSign(string provider)
    {
        yield return icons.PreloadIconsOfType(SpriteCategories.Social);
        foreach (var icon in buttonIcons)
            icon.Sprite = icons.GetSocialLoginProviderIcon(provider);
    }
}
