using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Quorvel.Core;

public sealed class UdpSend(string address, int port) : IDisposable
{
    readonly IPEndPoint receiver = new(IPAddress.Parse(address), port);
    readonly UdpClient client = new(IPAddress.Parse(address).AddressFamily);

    public void Send(string text)
    {
        try
        {
            client.Send(Encoding.UTF8.GetBytes(text), receiver);
        }
        catch (Exception failure)
        {
            // Not logged: the text comes from the logger, so this would recurse.
            Console.WriteLine(failure);
        }
    }

    public void Dispose() => client.Dispose();
}
