using Quorvel.Engine;

namespace Quorvel.Device;

/// <summary>Information about the device.</summary>
public sealed record DeviceInfoVO(string DeviceModelIdentifier, string OSType, string OSVersion, string UserAgent, string DeviceManufacturer)
{
    public string MakeModel => $"{DeviceManufacturer} {DeviceModelIdentifier}";
}

/// <param name="ScreenScaleFactor">Physical pixels per pixel of a 160 dpi screen.</param>
public sealed record DeviceInfoExtrasVO(
    string HumanReadableDeviceName, string DeviceBrand, string Platform, string DeviceTypeBaseOnPixelDensity, int PixelDensity, string OsLanguage,
    string OsCountryCode, float ScreenScaleFactor);

public interface IDeviceInfoService
{
    /// <param name="forceUpdate">Queries the device again instead of returning the cached result.</param>
    DeviceInfoVO ReadDeviceInfo(bool forceUpdate);

    /// <inheritdoc cref="ReadDeviceInfo"/>
    DeviceInfoExtrasVO GetDeviceInfoExtras(bool forceUpdate);
}

sealed class DeviceInfoService : IDeviceInfoService
{
    const int SmallestTablet = 600;

    /// <summary>The reference density, in dots per inch.</summary>
    const float PlainDpi = 160;

    DeviceInfoVO? info;
    DeviceInfoExtrasVO? extras;

    public DeviceInfoVO ReadDeviceInfo(bool forceUpdate)
    {
        var machine = App.Info;
        return info = info is not null && !forceUpdate ? info
            : new(machine.Model, machine.Platform, machine.OsVersion, $"Quorvel/{App.Version} ({machine.Platform} {machine.OsVersion})", machine.Manufacturer);
    }

    public DeviceInfoExtrasVO GetDeviceInfoExtras(bool forceUpdate)
    {
        if (extras is not null && !forceUpdate)
            return extras;
        var machine = App.Info;
        int density = GetPixelDensity(Screen.Width, Screen.Height, Screen.Dpi);
        return extras = new(
            machine.Model, machine.Manufacturer, machine.Platform, density >= SmallestTablet ? "TABLET" : "PHONE", density, machine.Language, machine.Country,
            Screen.Dpi / PlainDpi);
    }

    /// <summary>The smaller side of the screen, in density-independent pixels.</summary>
    internal static int GetPixelDensity(float width, float height, float dpi) => (int)(MathF.Min(width, height) * PlainDpi / dpi);
}

public sealed class DeviceInfoInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<DeviceInfoService>().ToInterfaces();
        b.Bind<SecureFile>().ToInterfaces().WithArguments(App.DataPath);
        b.Bind<SecureDataService>().ToInterfaces();
        b.Bind<MobileStorePageHandler>().ToInterfaces();
    }
}
