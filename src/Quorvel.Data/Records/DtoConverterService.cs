namespace Quorvel.Data;

public static class DtoConverterService
{
    public static Guid Convert(UUID uuid) => Guid.Parse(uuid.Value!);

    public static UUID Convert(Guid guid) => new() { Value = guid.ToString("D") };
}
