namespace Quorvel.Data;

/// <summary>A recipient of mails, which collects them when it is ready.</summary>
public interface IMailBoxHandler
{
    string MailBoxId { get; }
}

/// <summary>Keeps messages for recipients that aren't listening at the time: a screen collects its mails when it opens.</summary>
public interface IMailBoxService
{
    /// <summary>Opens a mailbox for mails of exactly that class. If it is already open, it keeps its mails.</summary>
    void RegisterMailBoxHandler<T>(IMailBoxHandler handler) where T : class;

    /// <summary>Puts the mail into every mailbox for its class. If there is none, the mail is dropped.</summary>
    void AddMail(object message);

    /// <summary>Removes and returns the waiting mails, oldest first.</summary>
    List<T> CollectMails<T>(IMailBoxHandler handler) where T : class;

    void RemoveMailBoxHandler<T>(IMailBoxHandler handler) where T : class;

    void RemoveAllMailsOfType<T>() where T : class;
}

public sealed class MailBoxService : IMailBoxService
{
    readonly Dictionary<Type, Dictionary<string, List<object>>> mailOffice = [];

    public void RegisterMailBoxHandler<T>(IMailBoxHandler handler) where T : class
    {
        if (!mailOffice.TryGetValue(typeof(T), out var mailboxes))
            mailOffice.Add(typeof(T), mailboxes = []);

        mailboxes.TryAdd(handler.MailBoxId, []);
    }

    public void AddMail(object message)
    {
        foreach (var mails in GetMailBoxes(message.GetType()).Values)
            mails.Add(message);
    }

    public List<T> CollectMails<T>(IMailBoxHandler handler) where T : class
    {
        if (!GetMailBoxes(typeof(T)).TryGetValue(handler.MailBoxId, out var mails))
            return [];

        List<T> collected = [.. mails.Cast<T>()];
        mails.Clear();
        return collected;
    }

    public void RemoveMailBoxHandler<T>(IMailBoxHandler handler) where T : class => GetMailBoxes(typeof(T)).Remove(handler.MailBoxId);

    public void RemoveAllMailsOfType<T>() where T : class
    {
        foreach (var mails in GetMailBoxes(typeof(T)).Values)
            mails.Clear();
    }

    Dictionary<string, List<object>> GetMailBoxes(Type mailType) => mailOffice.GetValueOrDefault(mailType) ?? [];
}

/// <summary>A resource has changed by this amount.</summary>
public sealed record ResourceChangedMail(ResourceVO Resource);
