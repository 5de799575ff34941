using System.Net.Mail;
using System.Text.RegularExpressions;
using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Checks texts that players type. Checks that return a string return an error message in the player's language, or an empty string if the text is valid.</summary>
public interface ITextValidationService
{
    /// <summary>Asks a game server to check for forbidden words. A no-op without a server.</summary>
    void SendValidationRequest(TextValidationsRequestVO request);

    void HandleValidationResponse(TextValidationsResponseVO response);

    /// <summary>Whether the game's fonts contain all characters of the text.</summary>
    bool ValidateTextContent(string text);

    /// <summary>Removes the characters that are not allowed.</summary>
    string SanitizeTextContent(string text);

    string ValidateEmail(string? text);

    /// <param name="password2">The repeated password; null on screens that only ask once.</param>
    string ValidatePassword(string password, string? password2);

    /// <summary>The screens check the length.</summary>
    string ValidateUsername(string name);

    /// <summary>For names that others see, in which single spaces are allowed. The screens check the length.</summary>
    string ValidateDisplayName(string name);
}

public sealed partial class TextValidationService(
    IMessageHubService messageHub,
    IGameDefinitionDataProvider definitions,
    ILocalizationService localization) : ITextValidationService
{
    /// <summary>The call that would ask a game server.</summary>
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
        var constants = definitions.Constants ?? throw new InvalidOperationException("Names cannot be validated before the game's constants are loaded.");
        return ValidateTextContent(name) && Matches(name, constants.PlayerNameConstants.PlayerNamePattern)
            ? "" : localization.GetText("Base.Generic.ErrorNotAllowedChars");
    }

    /// <summary>
    /// The pattern is part of the game data, and must not hang the game. Matching without backtracking
    /// needs no timeout, which could reject valid names on a busy machine.
    /// </summary>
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

    /// <summary>For patterns with lookarounds, which require backtracking. Some could take years to reject a name, hence the timeout.</summary>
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
