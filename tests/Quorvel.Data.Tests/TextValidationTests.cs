namespace Quorvel.Data.Tests;

public class TextValidationTests
{
    const string LooksAhead = "^(?!.*__)([A-Za-z_]+)+$";

    readonly GameDefinitionModel definitions = new() { Constants = new ConstantsDefinition("constants") };
    readonly TextValidationService texts;

    public TextValidationTests() => texts = new TextValidationService(new PlayerWorld().Hub, definitions, new KeysAsTexts());

    [Theory]
    [InlineData("", "")]
    [InlineData("Grüße, Їжак & Łoś!\n", "Grüße, Їжак & Łoś!\n")]
    [InlineData("tab\there", "tabhere")]
    [InlineData("Ωmega 😀 ‘ok’", "mega  ‘ok")]
    [InlineData("\"\\[]{}^$-", "\"\\[]{}^$-")]
    public void Characters_that_the_game_cannot_show_are_removed(string text, string sanitized)
    {
        Assert.Equal(sanitized, texts.SanitizeTextContent(text));
        Assert.Equal(text == sanitized, texts.ValidateTextContent(text));
    }

    [Theory]
    [InlineData("Zanberrian", "")]
    [InlineData("Zan berrian", "Base.Generic.ErrorWhitespace")]
    [InlineData("Zan-berrian", "Base.Generic.ErrorNotAllowedChars")]
    [InlineData("aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa!", "Base.Generic.ErrorNotAllowedChars")]
    [InlineData("Zan_berrian", "", LooksAhead)]
    [InlineData("Zan__berrian", "Base.Generic.ErrorNotAllowedChars", LooksAhead)]
    [InlineData("aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa!", "Base.Generic.ErrorNotAllowedChars", LooksAhead)]
    public void Names_must_match_the_pattern_in_the_game_data_even_if_that_is_slow(string name, string error, string pattern = "^([A-Za-z0-9_]+)+$")
    {
        definitions.Constants!.PlayerNameConstants.PlayerNamePattern = pattern;
        Assert.Equal(error, texts.ValidateUsername(name));
    }

    [Theory]
    [InlineData("zan@example.org", "")]
    [InlineData("zan", "Base.Generic.ErrorEmailFormat")]
    [InlineData("", "Base.Generic.ErrorEmailFormat")]
    [InlineData(null, "Base.Generic.ErrorEmailFormat")]
    public void Invalid_mail_addresses_are_rejected(string? address, string error) => Assert.Equal(error, texts.ValidateEmail(address));

    [Theory]
    [InlineData("secret", "")]
    [InlineData(null, "")]
    [InlineData("Secret", "Base.ChangePasswordPopup.PasswordsDoNotMatch")]
    public void A_repeated_password_must_be_the_same(string? repetition, string error) => Assert.Equal(error, texts.ValidatePassword("secret", repetition));
}
