namespace Quorvel.Data.Tests;

public sealed class CacheTests : IDisposable
{
    sealed class TextsDto : NakamaResponse
    {
        public string? Text;
    }

    sealed class OtherDto : NakamaResponse;

    sealed class TextsHandler(ICacheDataProvider cache) : JsonCacheDataHandler<TextsDto>(cache);

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("quorvel-cache");

    string DataFile => Path.Combine(folder.FullName, "TextsDto.data");

    public void Dispose() => folder.Delete(recursive: true);

    [Fact]
    public void Cached_records_survive_a_restart_but_not_a_new_version()
    {
        Start("1.0").AddDataToCache(new TextsDto { Text = "Grüße" }, "c1");
        Assert.Equal("""{"Text":"Grüße"}""", File.ReadAllText(DataFile));

        var again = Start("1.0");
        Assert.Equal(("Grüße", "c1"), (again.GetCachedData<TextsDto>().Text, again.GetCacheDataChecksum<TextsDto>()));
        again.AddDataToCache(new TextsDto { Text = "Moin" }, "c2");
        Assert.Equal(("Moin", "c2"), (again.GetCachedData<TextsDto>().Text, again.GetCacheDataChecksum<TextsDto>()));

        var updated = Start("1.1");
        Assert.False(updated.HasCachedData<TextsDto>());
        Assert.False(File.Exists(DataFile));
        Assert.Equal("invalid", updated.GetCacheDataChecksum<TextsDto>());
        Assert.Equal("""{"Version":"1.1","CacheEntries":{}}""", File.ReadAllText(Path.Combine(folder.FullName, "metadata.json")));
    }

    [Theory]
    [InlineData("TextsDto.data.new")]
    [InlineData("metadata.json.new")]
    public void When_a_write_fails_the_old_copy_stays(string blockedFile)
    {
        using var log = new LogRecorder();
        var cache = Start("1.0");
        cache.AddDataToCache(new TextsDto { Text = "old" }, "c1");

        // A folder of the same name prevents the file from being written.
        Directory.CreateDirectory(Path.Combine(folder.FullName, blockedFile));
        cache.AddDataToCache(new TextsDto { Text = "new" }, "c2");

        Assert.Contains(log.Lines, line => line.StartsWith("Exception Cache_Log"));
        Assert.Equal(("old", "c1"), (cache.GetCachedData<TextsDto>().Text, cache.GetCacheDataChecksum<TextsDto>()));
        Assert.Equal("old", Start("1.0").GetCachedData<TextsDto>().Text);
    }

    [Fact]
    public void A_record_without_a_handler_is_not_cached()
    {
        using var log = new LogRecorder();
        var cache = Start("1.0");
        cache.AddDataToCache(new OtherDto(), "c1");

        Assert.Contains("Exception Cache_Log: No CacheDataHandler Registered for OtherDto", log.Lines);
        Assert.False(cache.HasCachedData<OtherDto>());
        Assert.Equal("CacheKey 'OtherDto' doesn't exist", Assert.Throws<InvalidOperationException>(cache.GetCachedData<OtherDto>).Message);
    }

    [Fact]
    public void A_damaged_record_is_deleted()
    {
        var cache = Start("1.0");
        cache.AddDataToCache(new TextsDto(), "c1");
        File.WriteAllText(DataFile, "{");

        Assert.Equal("Unable to parse Cached Data for 'TextsDto'", Assert.Throws<InvalidOperationException>(cache.GetCachedData<TextsDto>).Message);
        Assert.False(File.Exists(DataFile));
        Assert.Equal("invalid", Start("1.0").GetCacheDataChecksum<TextsDto>());
    }

    [Fact]
    public void Manipulated_metadata_cannot_delete_files_outside_the_cache()
    {
        var outside = Path.Combine(folder.FullName, "save.data");
        File.WriteAllText(outside, "precious");
        var cacheFolder = folder.CreateSubdirectory("cache").FullName;
        File.WriteAllText(Path.Combine(cacheFolder, "metadata.json"), """{"Version":"0.9","CacheEntries":{"../save":{"Time":1,"Checksum":"c"}}}""");

        new CacheDataProvider(cacheFolder, "1.0").Initialize();

        Assert.Equal("precious", File.ReadAllText(outside));
    }

    CacheDataProvider Start(string version)
    {
        var cache = new CacheDataProvider(folder.FullName, version);
        _ = new TextsHandler(cache);
        cache.Initialize();
        return cache;
    }
}
