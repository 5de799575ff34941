using System.Net.Mail;
using System.Text.RegularExpressions;
using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Checks what players type. Every check answers an empty text, or what is wrong in the player's language.</summary>
public interface ITextValidationService
{
    /// <summary>A game server also knows words that must not be said; without one nothing is asked.</summary>
    void SendValidationRequest(TextValidationsRequestVO request);

    void HandleValidationResponse(TextValidationsResponseVO response);

    /// <summary>The game's fonts can show every character of the text.</summary>
    bool ValidateTextContent(string text);

    /// <summary>The text without the characters that are not allowed.</summary>
    string SanitizeTextContent(string text);

    string ValidateEmail(string? text);

    /// <param name="password2">The repetition; none on screens that ask once.</param>
    string ValidatePassword(string password, string? password2);

    /// <summary>Lengths are for the screens to check.</summary>
    string ValidateUsername(string name);

    /// <summary>What others read: single blanks are allowed. Lengths are for the screens to check.</summary>
    string ValidateDisplayName(string name);
}

public sealed partial class TextValidationService(
    IMessageHubService messageHub,
    IGameDefinitionDataProvider definitions,
    ILocalizationService localization) : ITextValidationService
{
    /// <summary>The call by which a game server would be asked.</summary>
    public const string RPC_VALIDATION = "text_validation";

    const string AllowedRegexPattern =
        @"[0-9A-Za-z _\n\r`~!@#$%^&*()\-=+\\|{}\[\];:'"",<.>/?‘§±¿¡"
        + "áÁčČďĎéÉěĚňŇóÓőŐűŰřŘšŠťŤůŮúÚžŽíÍýÝäöüÄÖÜßÑñçÇÀàÂâÆæÈèÊêËëÎîÏïÔôŒ"
        + "œÙùÛûìòÌÒŁłŃńĆćŹźŻżĄąŚśĘęІіЇїЄєҐґåÅØøЃѓЅѕЈјЉљЊњЌќЏџÃãÕõЁёЪъĺľŕĹĽŔ"
        + "А-Яа-я]*";

    public void SendValidationRequest(TextValidationsRequestVO request)
    {
    }

    public void HandleValidationResponse(TextValidationsResponseVO response) =>
        messageHub.Publish(new TextValidationMessages.TextsValidated(response));

    public bool ValidateTextContent(string text) => AllowedText().Match(text).Length == text.Length;

    public string SanitizeTextContent(string text) => string.Concat(AllowedText().Matches(text));

    public string ValidateEmail(string? text)
    {
        try
        {
            _ = new MailAddress(text!);
            return "";
        }
        catch (Exception exception) when (exception is ArgumentException or FormatException)
        {
            return localization.GetText("Base.Generic.ErrorEmailFormat");
        }
    }

    public string ValidatePassword(string password, string? password2) =>
        password2 is null || password2 == password ? "" : localization.GetText("Base.ChangePasswordPopup.PasswordsDoNotMatch");

    public string ValidateUsername(string name)
    {
        if (name.Any(char.IsWhiteSpace))
            return localization.GetText("Base.Generic.ErrorWhitespace");

        return ValidateCharacters(name);
    }

    public string ValidateDisplayName(string name) =>
        SeveralBlanks().IsMatch(name) ? localization.GetText("Base.Generic.ErrorDoubleWhitespace") : ValidateCharacters(name);

    string ValidateCharacters(string name)
    {
        var constants = definitions.Constants ?? throw new InvalidOperationException("Names cannot be checked before the game's constants arrived.");
        return ValidateTextContent(name) && Matches(name, constants.PlayerNameConstants.PlayerNamePattern)
            ? "" : localization.GetText("Base.Generic.ErrorNotAllowedChars");
    }

    /// <summary>The pattern comes with the game data, and must not hang the game. Matched without going back, a busy machine refuses no name.</summary>
    static bool Matches(string name, string pattern)
    {
        try
        {
            return Regex.IsMatch(name, pattern, RegexOptions.CultureInvariant | RegexOptions.NonBacktracking);
        }
        catch (NotSupportedException)
        {
            return MatchesGoingBack(name, pattern);
        }
    }

    /// <summary>For patterns that look ahead or behind, which work in no other way. Some would take years to refuse a name.</summary>
    static bool MatchesGoingBack(string name, string pattern)
    {
        try
        {
            return Regex.IsMatch(name, pattern, RegexOptions.CultureInvariant, TimeSpan.FromSeconds(1));
        }
        catch (RegexMatchTimeoutException)
        {
            return false;
        }
    }

    [GeneratedRegex(@"\s{2,}")]
    private static partial Regex SeveralBlanks();

    [GeneratedRegex(AllowedRegexPattern)]
    private static partial Regex AllowedText();
}
