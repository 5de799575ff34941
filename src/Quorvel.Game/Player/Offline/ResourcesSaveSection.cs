using Quorvel.Data;

namespace Quorvel.Offline;

sealed class ResourcesSaveSection(
    IResourcesDataProvider resources, IResourceService resourceService, IGameDefinitionDataProvider definitions) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.Resources;

    public void Gather(OfflineSavegame savegame) => savegame.resources =
        [.. resources.GetAllResources().Select(r => new OfflineSavegame.Resource { id = r.DefinitionId, amount = r.Amount })];

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration) =>
        restoration.Each(savegame.resources, saved =>
        {
            if (restoration.Find<ResourceDefinition>(definitions, saved.id) is { } resource)
                resourceService.ModifyResource(resource, saved.amount);
        });
}
