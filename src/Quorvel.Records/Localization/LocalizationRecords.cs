using Quorvel.Data;

namespace Quorvel.Records;

public sealed class LocaRequest : NakamaRequest
{
    public string? Locale;
    public string? Checksum;
}

public sealed class LocaResponse : NakamaResponse
{
    public string? Locale;
    public string? Checksum;
    public List<LocaTranslationDto> Translations = [];
    public string? Version;
    public bool UseFallback;
}

public sealed class LocaTranslationDto : NakamaDto
{
    public string? Key;
    public List<string> Values = [];
}
