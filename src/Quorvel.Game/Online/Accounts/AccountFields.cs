using Quorvel.Data;
using Quorvel.Flags;
using Quorvel.Records;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Sets up the input fields shared by the account forms, with the limits of the game design.</summary>
sealed class AccountFields(ITextValidationService texts, IGameDefinitionDataProvider definitions, IFeatureFlagsDataProvider flags)
{
    /// <summary>Whether the server identifies players by their e-mail address alone.</summary>
    public bool IsUsernameRemoved => flags.IsFeatureFlagActive(FeatureFlags.Removeusername);

    public void SetUpEmail(GenericValidatedTextView field, Action<bool> onValidated, int minLength = 0) =>
        field.SetData(onValidated, texts.ValidateEmail, "", minLength, 0);

    public void SetUpUsername(GenericValidatedTextView field, Action<bool> onValidated)
    {
        var limits = definitions.GetOrCreate<TextValidationConfigurationDefinition>("USERNAME");
        field.SetData(onValidated, texts.ValidateUsername, "", limits.MinLength, limits.MaxLength);
    }

    /// <param name="validate">Replaces the default validation, for forms that ask for the password twice.</param>
    public void SetUpPassword(GenericValidatedTextView field, Action<bool> onValidated, Func<string, string>? validate = null)
    {
        var limits = definitions.GetOrCreate<TextValidationConfigurationDefinition>("PASSWORD");
        SetUpPassword(field, onValidated, limits.MinLength, limits.MaxLength, validate);
    }

    public void SetUpPassword(GenericValidatedTextView field, Action<bool> onValidated, int minLength, int maxLength, Func<string, string>? validate = null)
    {
        field.SetData(onValidated, validate ?? (text => texts.ValidatePassword(text, null)), "", minLength, maxLength, hideCharacterLimitLabel: true);
    }
}
