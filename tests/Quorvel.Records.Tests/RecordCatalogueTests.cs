using System.Collections;
using Newtonsoft.Json;
using Quorvel.Data;

namespace Quorvel.Records.Tests;

public class RecordCatalogueTests
{
    /// <summary>Without nested requests, which are private to a service.</summary>
    static readonly Type[] Records = [.. new[] { typeof(DataMapper).Assembly, typeof(NakamaMessage).Assembly }
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => type.IsSubclassOf(typeof(NakamaMessage)) && !type.IsAbstract && !type.IsNested && type != typeof(VoidProtoResponse))];

    [Fact]
    public void Exactly_the_data_records_can_be_packed() =>
        Assert.Equal(
            Records.Where(record => record.BaseType == typeof(NakamaDto)).Select(record => record.Name).Order(),
            DataMapper.PackedTypeNames.Order());

    [Fact]
    public void Lists_are_never_null_even_if_the_json_has_none_or_null()
    {
        foreach (var record in Records)
        {
            var lists = record.GetFields().Where(field => typeof(ICollection).IsAssignableFrom(field.FieldType)).ToList();
            foreach (var json in new[] { "{}", "{" + string.Join(',', lists.Select(list => $"\"{list.Name}\":null")) + "}" })
            {
                var read = JsonConvert.DeserializeObject(json, record, DataMapper.JsonSettings);
                Assert.All(lists, list => Assert.NotNull(list.GetValue(read)));
            }
        }
    }

    [Theory]
    [InlineData("90000000000", 900_000_000L)]
    [InlineData("-150", -1L)]
    [InlineData("\"00:01:30\"", null)]
    [InlineData("1.5", null)]
    public void A_time_span_is_a_whole_number_of_nanoseconds(string nanoseconds, long? ticks)
    {
        var packed = new PackedDto { typeUid = nameof(RecipeComponentDto), data = $$"""{"duration":{{nanoseconds}}}""" };
        Assert.Equal(ticks, (DataMapper.Unpack(packed) as RecipeComponentDto)?.Duration.Ticks);
    }
}
