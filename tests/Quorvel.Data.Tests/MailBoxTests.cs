namespace Quorvel.Data.Tests;

public class MailBoxTests
{
    sealed record Collector(string MailBoxId) : IMailBoxHandler;
    record News(string Text);
    sealed record UrgentNews(string Text) : News(Text);

    [Fact]
    public void Mails_wait_in_every_mailbox_of_their_class_until_they_are_collected()
    {
        var post = new MailBoxService();
        var hall = new Collector("hall");
        var kitchen = new Collector("kitchen");

        post.AddMail(new News("too early"));
        post.RegisterMailBoxHandler<News>(hall);
        post.AddMail(new News("1"));
        post.RegisterMailBoxHandler<News>(kitchen);
        post.RegisterMailBoxHandler<News>(hall);
        post.AddMail(new News("2"));
        post.AddMail(new UrgentNews("for others"));

        Assert.Equal([new News("1"), new News("2")], post.CollectMails<News>(hall));
        Assert.Empty(post.CollectMails<News>(hall));
        Assert.Equal([new News("2")], post.CollectMails<News>(kitchen));

        post.AddMail(new News("3"));
        post.RemoveAllMailsOfType<News>();
        post.AddMail(new News("4"));
        post.RemoveMailBoxHandler<News>(kitchen);
        Assert.Equal([new News("4")], post.CollectMails<News>(hall));
        Assert.Empty(post.CollectMails<News>(kitchen));
    }
}
