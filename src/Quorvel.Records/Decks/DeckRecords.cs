using Quorvel.Data;

namespace Quorvel.Records;

public sealed class DeckDto : NakamaDto
{
    public List<string> Slots = [];
}

public sealed class UpdateDeckMessage : NakamaMessage
{
    public List<string> Slots = [];
}
