using System.Collections;
using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

/// <summary>Logs in with the account of somebody else: the button shows his sign and says his name.</summary>
public sealed class ButtonSocialLogin : DefaultButton
{
    [Authored] Text buttonText = null!;
    [Authored] Image[] buttonIcons = [];

    [Inject] readonly IconFactory icons = null!;

    /// <param name="isConnect">The first time; later the player only goes on.</param>
    public void UpdateProvider(bool isConnect, string provider)
    {
        buttonText.Content = Loca.GetText(isConnect ? LocaKeys.Base.OptionsPopup.SsoLogin : LocaKeys.Base.OptionsPopup.SsoContinue, [provider]);
        StartRoutine(ShowSign(provider));
    }

    /// <summary>Whoever logs in has often seen no other screen yet: nobody has loaded the signs before.</summary>
    IEnumerator ShowSign(string provider)
    {
        yield return icons.PreloadIconsOfType(SpriteCategories.Social);
        foreach (var icon in buttonIcons)
            icon.Sprite = icons.GetSocialLoginProviderIcon(provider);
    }
}
