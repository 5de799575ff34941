using Quorvel.Data;

namespace Quorvel.Records;

public sealed class TextValidationConfigurationDto : NakamaDto
{
    public string? Type;
    public int MinLength;
    public int MaxLength;
}

public sealed class TextValidationsRequestDto : NakamaDto
{
    public List<TextValidationRequestElementDto> Texts = [];
}

public sealed class TextValidationRequestElementDto : NakamaDto
{
    public TextValidationTypeConstants Type;
    public string? Text;
}

public sealed class TextValidationsResponseDto : NakamaDto
{
    public List<TextValidationResponseElementDto> Texts = [];
}

public sealed class TextValidationResponseElementDto : NakamaDto
{
    public TextValidationTypeConstants Type;
    public string? SanitizedText;
    public TextValidationError Error;
}
